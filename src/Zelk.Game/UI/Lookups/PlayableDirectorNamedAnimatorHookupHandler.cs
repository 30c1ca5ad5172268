/*
 * Binds tracks of the timeline player on the same object to components known by name, and binds
 * them again whenever one of those names gains or loses a component. OnEnable binds once and then
 * listens to the lookup of each hookup; Add and Remove on a PlayableLookup raise OnChange, which
 * runs UpdatePlayableHookups again until OnDisable stops the listening.
 */
namespace Zelk.UI;

/// <summary>Binds tracks of the timeline beside it to what goes by a name somewhere else.</summary>
public sealed class PlayableDirectorNamedAnimatorHookupHandler : Behaviour
{
    public PlayableHookup[] playableHookups = [];

    private readonly ScopedValue<bool> _guard = false;

    public sealed class PlayableHookup
    {
        public HookupType hookupType;

        /// <summary>Of what is looked for.</summary>
        public string? name;

        /// <summary>The name of the track. The first one of that name is bound.</summary>
        public string? key;

        public enum HookupType
        {
            Animator = 0,
            SignalReceiver = 1,
        }

        public PlayableLookup? GetLookup() => key.IsNullOrEmpty() ? null : hookupType switch
        {
            HookupType.Animator => NamedAnimatorLookup.GetLookup(name),
            HookupType.SignalReceiver => NamedSignalReceiverLookup.GetLookup(name),
            _ => null,
        };
    }

    public void UpdatePlayableHookups()
    {
        if (_guard || SceneObject.Get<TimelinePlayer>() is not { } player) return;
        // A call that comes in while this one is still at work ends at the check above instead of
        // nesting.
        using var guard = _guard.SetValue(true);
        Bind(player);
        if (SceneObject.Get<ConditionalTimelineLayout>() is not { } layout) return;
        var before = player.Asset;
        layout.ApplyCorrectTimeline();
        // Tracks are found in the asset itself, so what was bound for the old timeline doesn't
        // reach the tracks of the one that the layout has put in.
        if (player.Asset != before) Bind(player);
    }

    protected override void OnEnable()
    {
        UpdatePlayableHookups();
        foreach (var hookup in playableHookups)
            if (hookup.GetLookup() is { } lookup) lookup.OnChange += UpdatePlayableHookups;
    }

    protected override void OnDisable()
    {
        // The lookups are found afresh, so types, names and keys must be the same as in OnEnable
        // for the handlers to come off.
        foreach (var hookup in playableHookups)
            if (hookup.GetLookup() is { } lookup) lookup.OnChange -= UpdatePlayableHookups;
    }

    private void Bind(TimelinePlayer player)
    {
        foreach (var hookup in playableHookups)
            if (hookup.GetLookup() is { } lookup && player.Asset.Alive()?.Find(hookup.key!) is { } track)
                player.SetBinding(track, lookup.GenericBindable);
    }
}
