namespace Zelk.Input;

/// <summary>Can give a part of one device to another player.</summary>
public interface IInputServiceWithControllerSplitting
{
    IGameController? SplitController(IGameController controller);

    bool CanSplit(IGameController controller);

    bool CanRemoveSplitController(IGameController controller);

    bool RemoveSplitController(IGameController controller);
}
