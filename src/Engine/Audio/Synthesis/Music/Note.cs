namespace Pimm.Engine.Audio.Synthesis.Music;

/// <param name="Start">In beats from the start of the piece.</param>
/// <param name="Length">In beats, as written.</param>
/// <param name="Pitch">As MIDI counts: 60 is C4.</param>
/// <param name="Voice">Place among the tones struck together, from below.</param>
internal readonly record struct Note(double Start, double Length, int Pitch, float Strength, int Voice);
