const samplesPerSecond = 8000;

/** Returns a voice message with a simple melody, in a format that all browsers can play. */
export function hummedSound(seconds: number): Blob {
  const notes = [220, 262, 294, 262];
  const length = seconds * samplesPerSecond;
  const file = Buffer.alloc(44 + length, 128);
  file.write('RIFF    WAVEfmt ');
  file.writeUInt32LE(36 + length, 4);
  // 16 bytes of format data: uncompressed, one channel, one byte per sample.
  for (const [at, value] of [
    16,
    1 | (1 << 16),
    samplesPerSecond,
    samplesPerSecond,
    1 | (8 << 16),
  ].entries()) {
    file.writeUInt32LE(value, 16 + 4 * at);
  }
  file.write('data', 36);
  file.writeUInt32LE(length, 40);
  for (let i = 0; i < length; i++) {
    const time = i / samplesPerSecond;
    const note = notes[Math.floor(2 * time) % notes.length] ?? 0;
    const swell = Math.sin(Math.PI * ((2 * time) % 1));
    file[44 + i] = 128 + 50 * swell * Math.sin(2 * Math.PI * note * time);
  }
  return new Blob([file], { type: 'audio/wav' });
}
