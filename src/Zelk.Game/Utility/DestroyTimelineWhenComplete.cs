/*
 * Listens for the Stopped event of the timeline player on its object and then destroys that object
 * after a short delay. If asked to, it also renews a brief input block on enable and in each
 * update.
 */
namespace ZelkUtility;

/// <summary>Removes its object once its timeline has stopped, and can hold commands off until then.</summary>
public sealed class DestroyTimelineWhenComplete : Behaviour
{
    private const float DestroyDelay = 0.1f;
    /// <summary>
    /// Outlasts the step from one update to the next, and runs out by itself once the updates
    /// cease.
    /// </summary>
    private const int BlockedFrames = 2;

    private static readonly Action<TimelinePlayer> DestroyStopped = static player => Destroy(player.SceneObject, DestroyDelay);

    public bool disableInputWhileActive;

    protected override void OnStart()
    {
        if (Get<TimelinePlayer>() is { } player)
            player.Stopped += DestroyStopped;
    }

    protected override void OnEnable() => HoldInput();

    protected override void OnUpdate() => HoldInput();

    private void HoldInput()
    {
        if (disableInputWhileActive)
            InputMapping.DisableInputTemporarily(BlockedFrames);
    }
}
