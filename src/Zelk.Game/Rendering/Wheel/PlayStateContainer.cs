namespace Zelk.Rendering;

/// <summary>One player's part of the scene: camera, wheel, track, display. Plays borrow one from a pool.</summary>
public class PlayStateContainer : Component
{
    /// <summary>Whose play it shows.</summary>
    public PlayState? PlayState { get; protected set; }

    public WheelVisuals? WheelVisuals { get; protected set; }

    public DomeHud? Hud { get; protected set; }

    /// <summary>For the players beside the first, when the screen is shared.</summary>
    public Camera? PlayerCamera { get; protected set; }

    /// <summary>Its facing is that of the wheel.</summary>
    public Transform? WheelCenter { get; protected set; }

    public SplineRenderer? SplineRenderer { get; protected set; }

    public virtual TrackRenderingState TrackRenderingState => _trackRenderingState ??= TrackRenderingState.Get();

    /// <summary>Which part of the screen its objects are seen in, and that they are its own.</summary>
    [field: NotStored] public uint RenderingLayerMask { get; protected set; }

    public virtual bool HasTutorialPrompts => false;

    [NotStored] private TrackRenderingState? _trackRenderingState;

    /// <summary>Null when the tuning names no template: then the play has no picture.</summary>
    public static PlayStateContainer? GetContainer(PlayState playState) => null;

    /// <summary>Loads the wheel and track that the player has equipped, when they changed.</summary>
    public virtual void CreateVisuals()
    {
    }

    /// <summary>Puts wheel, camera and ship on the path, at the play's time.</summary>
    public virtual void UpdateTransforms()
    {
    }

    /// <summary>So that the four beats counted in end at this time, in seconds.</summary>
    public virtual void SetCountdownEnd(double time)
    {
    }

    /// <summary>Shows how a note is played. False when it needs no words, or others of its kind have them.</summary>
    public virtual bool ShowTutorialPrompt(int noteIndex) => false;

    public virtual void ShowMatchDontTap(int noteIndex)
    {
    }

    public virtual void UpdateTutorialPrompts()
    {
    }

    public virtual void ClearHoldEdges()
    {
    }

    public virtual void Return()
    {
    }
}
