import normalStar from '#assets/images/home/score_star_normal.webp';
import selectedStar from '#assets/images/home/score_star_select.webp';
import { LocalImage } from './LocalImage.tsx';
import styles from './StarRatingBar.module.css';

/** Shows five stars. The score is rounded to whole stars. */
export function StarRatingBar({ score }: { score: number }) {
  return (
    <span className={styles.bar} role="img" aria-label={`${score}分`}>
      {[1, 2, 3, 4, 5].map((star) => (
        <LocalImage
          key={star}
          src={star <= Math.round(score) ? selectedStar : normalStar}
          width={40}
          height={40}
        />
      ))}
    </span>
  );
}
