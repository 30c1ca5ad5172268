/*
 * Plays a preview of the selected song and gives its musical time to whatever follows it.
 * UpdatePreview first lets FollowSelection note the song and count how long it has been selected,
 * then lets PlaySelected load its clip info and start it. Two PreviewClips trade places at each
 * change, so the old song fades out while the new one fades in. ReleasePreview gives back both and
 * the loaded clip info.
 */
namespace Unlocks;

/// <summary>Lets the song be heard at which the player has stopped, and the lights follow it.</summary>
public sealed partial class ZuTrackUnlockListMenu
{
    /// <summary>
    /// At 3.5 per second a full fade takes about 0.29 seconds.
    /// </summary>
    private const float SecondsBeforePreview = 0.3f, FadeSpeed = 3.5f;

    private readonly AssetScope _clipInfoAssetScope = new();
    [NotStored] private PreviewClip mainClip = new(), fadingOutCLip = new();
    [NotStored] private ClipInfoAssetReference? _currentClipRef;
    [NotStored] private MetadataHandle? _currentSelectedTrack;
    [NotStored] private float _currentSelectionTimer;

    /// <summary>None while the screen is not there.</summary>
    public static TrackPlaybackHandle? ActivePlaybackHandle =>
        ShouldShowMenu && Instance is { IsActiveAndEnabled: true } menu ? menu.mainClip.Handle : null;

    /// <summary>Where the music stands, for all that moves with it.</summary>
    public static TimePayload? CurrentTimePayload
    {
        get
        {
            // A handle means that Instance is set, which the next line relies on.
            if (ActivePlaybackHandle is null) return null;
            var (reference, music) = (Instance!._currentClipRef, Instance.mainClip);
            if (reference == null) return default(TimePayload);
            var time = music.GetClipTime();
            var payload = new TimePayload { TrackTime = time, Time = time };
            // Beats and bars come from the clip info; until it is loaded only the times are filled
            // in.
            if (!reference.TryGetLoadedAsset(out var clip)) return payload;
            payload.BeatTime = clip.Beats.GetBeatAtTime(time);
            payload.BarTime = clip.GetBarAtTime(time);
            // Runs from 0 at the start of the loop up to 1 at its end.
            payload.NormalisedTrackTime = (time - PreviewClip.FirstOffsetTime) / PreviewClip.LoopTime;
            return payload;
        }
    }

    private void UpdatePreview()
    {
        if (ShouldShowMenu && InAmount >= 1f)
        {
            FollowSelection();
            if (_currentSelectionTimer > SecondsBeforePreview) PlaySelected();
        }
        // The fades run even when the menu is not fully in, so the music can die away as it
        // closes.
        var step = FadeSpeed * Clock.UnscaledDelta;
        fadingOutCLip.DoFadeOut(step);
        // The list of songs lets its own be heard.
        if (ShouldBeOpen) mainClip.DoFadeIn(step);
        else mainClip.DoFadeOut(step);
    }

    private void FollowSelection()
    {
        var selected = UIUtils.SelectedObject?.FindInAncestors<ZuSelectionListItemDisplay>()?.Item.GetMetadata();
        // A selection without song data, such as a button, leaves the current song and its timer
        // going.
        if (selected?.TrackInfoMetadata != null && selected != _currentSelectedTrack)
        {
            (_currentSelectedTrack, _currentSelectionTimer) = (selected, 0f);
            // Nothing is said of the song before while this one has the light.
            if (selectedTrackOverrideList!.items.GetFirstElementOrDefault() != selected) ShowSelected(null);
        }
        if (_currentSelectedTrack != null) _currentSelectionTimer += Clock.UnscaledDelta;
    }

    private void PlaySelected()
    {
        if (_currentSelectedTrack?.TrackDataMetadata?.FirstClipRef is not { } reference) return;
        _clipInfoAssetScope.ChangeReference(reference);
        _currentClipRef = reference;
        ShowSelected(_currentSelectedTrack);
        // This runs in each frame after the wait, so a clip still loading is tried again, and one
        // already playing is not restarted.
        if (!reference.TryGetLoadedAsset(out var clip) || AssetReference.Equals(clip.clipAssetReference, mainClip.Clip)) return;
        (mainClip, fadingOutCLip) = (fadingOutCLip, mainClip);
        // After the swap this is the clip that was fading out; if it could still be heard, it is
        // cut off here.
        mainClip.Play(clip.clipAssetReference, clip.VolumeMultiplier);
    }

    /// <summary>
    /// Forgetting the selected song makes the same selection count as new next time, with a fresh
    /// wait.
    /// </summary>
    private void ReleasePreview()
    {
        mainClip.Release();
        fadingOutCLip.Release();
        _clipInfoAssetScope.ChangeReference(null);
        (_currentClipRef, _currentSelectedTrack) = (null, null);
    }
}
