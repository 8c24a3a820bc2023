export { openInstaller as installPackage } from '#native/installer.ts';
