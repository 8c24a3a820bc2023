/*
 * Gives the application a blue badge with two clock hands.
 */
import { applicationForm } from '../../applicationForm.ts';

/**
 * The hands meet at (266, 221), next to the badge's centre.
 */
const clockHands = 'M266 200v21l14 9';

export default () => applicationForm('#4FA6FF', '#177FF3', clockHands);
