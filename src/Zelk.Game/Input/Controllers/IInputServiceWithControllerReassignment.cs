namespace Zelk.Input;

/// <summary>Can move its controllers from player to player.</summary>
public interface IInputServiceWithControllerReassignment
{
    void SetControllerReassignmentEnabled(bool enabled);

    /// <summary>Whether there are, or can be made to be, controllers for so many players.</summary>
    bool CheckPlayerCount(int launch);

    bool MissingControllerForPlayerCount(int launch);

    bool DisconnectExtraPlayers(int abovePlayerCount);
}
