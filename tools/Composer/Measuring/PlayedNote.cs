using Composer.Charting;

namespace Composer.Measuring;

/// <summary>A note that the wheel has to meet.</summary>
public readonly record struct PlayedNote(double Time, Place Place);
