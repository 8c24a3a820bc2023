/*
 * Gives the application an orange badge with an exclamation mark.
 */
import { applicationForm } from '../../applicationForm.ts';

/**
 * Round line caps turn the stroke of length .1 into the dot.
 */
const exclamationMark = 'M266 202v20M266 238v.1';

export default () => applicationForm('#FFB95C', '#ED9120', exclamationMark);
