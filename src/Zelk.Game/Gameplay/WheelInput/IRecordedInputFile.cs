namespace Zelk.Gameplay;

/// <summary>What a wheel was told in a play, frame by frame.</summary>
public interface IRecordedInputFile
{
    List<WheelInputFrameState> RecordedInputs { get; }
}
