namespace GameSystems.TrackPlayback;

public sealed partial class TrackPlaybackSystem
{
    private const int UpdatesToKeepUnwanted = 10;

    // Each is held by one reference while it is in here.
    private readonly List<LoadedClipHandle> _currentlyRequestedClips = [];

    private void MarkClipWanted(LoadedClipHandle clip)
    {
        clip.LastRequestedOnFrame = _currentUpdateFrame;
        if (_currentlyRequestedClips.Contains(clip)) return;
        _currentlyRequestedClips.Add(clip);
        clip.AddReference();
    }

    /// <summary>Lets songs go that nobody plays any more; the last one stays, for it may well be played again.</summary>
    private void ReleaseUnwantedClips()
    {
        if (_currentlyRequestedClips.Count <= 1) return;
        for (var i = _currentlyRequestedClips.Count - 1; i >= 0; i--)
        {
            var clip = _currentlyRequestedClips[i];
            if (clip.LastRequestedOnFrame + UpdatesToKeepUnwanted >= _currentUpdateFrame) continue;
            clip.ReleaseReference();
            _currentlyRequestedClips.RemoveAt(i);
        }
    }
}
