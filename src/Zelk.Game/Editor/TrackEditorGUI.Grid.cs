namespace Zelk.Editor;

/// <summary>The grid that notes are set on: steps of the cursor from the song's bars.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>The place on the grid that lies so many steps from a time; with none, the nearest.</summary>
    public double GetQuantizedMoveTime(double forTime, int quantizationTicks) =>
        frameInfo.trackData is { } track ? GetQuantizedMoveTime(track, Quantization, forTime, quantizationTicks) : forTime;

    public double GetQuantizedMoveTime(int quantizationTicks) => GetQuantizedMoveTime(frameInfo.currentTimeWithLatency, quantizationTicks);

    /// <summary>The same in the time of a clip.</summary>
    public static double GetQuantizedMoveTime(ClipInfo clipInfo, float quantization, double forTime, int quantizationTicks) =>
        GetQuantizedMoveTime<ClipInfo>(clipInfo, quantization, forTime, quantizationTicks);

    public TrackTick GetQuantizedMoveTick(TrackTick forTime, int quantizationTicks) =>
        GetQuantizedMoveTime(forTime.ToSecondsFloat(), quantizationTicks).ToTrackTick();

    /// <summary>How many ticks of the time signature the selected elements are to move in this frame; none for no move.</summary>
    public float? CheckMoveTicksDir()
    {
        ref var input = ref CurrentInput;
        if (input.HasUsedInputThisFrame || !input.moveElements || input.timeMoveDirection == 0) return null;
        input.UseInput(input.timeMoveDirection > 0 ? ZelkCommands.EditorForward : ZelkCommands.EditorBackward);
        var ticks = Quantization / QuarterNote * input.timeMoveDirection;
        if (input.bigChange) ticks *= (QuarterNote / Quantization).RoundToInt();
        return input.minuteMoveModifierPressed ? ticks * 0.125f : ticks;
    }

    /// <summary>Finer for a positive direction.</summary>
    public void ChangeSubdivision(int dir) => Quantization = Quantizations[(FindSubdivision() - dir).Clamp(0, Quantizations.Count - 1)];

    /// <summary>For those with one button: larger and larger steps, and then the smallest.</summary>
    public void GoThroughSubdivisions() => Quantization = Quantizations[(FindSubdivision() + 1) % Quantizations.Count];

    private int FindSubdivision()
    {
        var closest = 0;
        for (var i = 1; i < Quantizations.Count; i++)
            if (MathF.Abs(Quantizations[i] - Quantization) < MathF.Abs(Quantizations[closest] - Quantization)) closest = i;
        return closest;
    }

    private static double GetQuantizedMoveTime<T>(T timing, float quantization, double forTime, int steps) where T : IHasBeatTimes, IHasTimeSignatures
    {
        var signature = timing.GetTimeSignatureAtTime(forTime).tickLength;
        var step = quantization / signature.AsDouble;
        var from = step * Math.Round(timing.GetTickAtTime(forTime).AsDouble / step);
        var time = timing.GetTimeForTick(from + step * steps);
        if (steps >= 0) return time;
        // Back into a part that counts in other notes, the step is one of that part.
        var reached = timing.GetTimeSignatureAtTime(time).tickLength;
        return reached == signature ? time : timing.GetTimeForTick(from + quantization / reached.AsDouble * steps);
    }
}
