namespace Zelk.Input;

/// <summary>What devices want to know of play in a headset.</summary>
public interface IXRGameSystem
{
    bool IsConnected { get; }
}
