namespace Zelk.Rendering;

/// <summary>Moves with the music.</summary>
public interface ITimeReactiveObject
{
    void UpdateTimeReactiveObject(in TimePayload time);
}
