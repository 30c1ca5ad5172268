/*
 * Works out which bars and seconds of the track each placement in clipData fills, and caches the
 * result. LoadAllNeededData is called repeatedly: it hands the clip references to the scope,
 * checks references and placements, and once all are usable lets BuildClipSections lay the
 * sections end to end in one pass. Sections, duration and beat lengths share one LocalCache, whose
 * section array doubles as the sign that loading is done. GetClipSectionsForBarRange then trims
 * the finished sections to a range of bars.
 */
namespace Zelk.Chart;

/// <summary>
/// Where the audio of the chart plays. The placements follow each other without gaps; their fades may overlap.
/// </summary>
public partial class TrackData
{
    /// <summary>A song of six hours at 500 beats a minute has fewer. Beyond it a placement is damaged.</summary>
    private const int HighestBar = 1 << 18;

    private readonly LocalCache _localCache = new();

    /// <summary>
    /// The array is assigned last, after a complete pass, so duration and beat lengths are final
    /// once this is true. An empty array counts as loaded too.
    /// </summary>
    public bool IsAllDataLoaded => _localCache.clipSections != null;

    /// <summary>Something that the chart needs could not be loaded.</summary>
    public bool HasError => _localCache.hasError;

    /// <summary>None before all data is loaded.</summary>
    public ClipSection[]? ClipSections => _localCache.clipSections;

    public double DurationOfTrack => _localCache.duration;

    public double MinBeatLength => _localCache.minBeatLength;

    public double MaxBeatLength => _localCache.maxBeatLength;

    /// <summary>
    /// Tempo falls as beats get longer, so the longest beat gives the lowest tempo.
    /// </summary>
    public double LowestBPM => BPMUtils.BeatLengthToBPM(_localCache.maxBeatLength);

    public double HighestBPM => BPMUtils.BeatLengthToBPM(_localCache.minBeatLength);

    public ClipInfoAssetReference? GetClipInfoRefForIndex(int index) => clipInfoAssetReferences.GetElementOrDefault(index);

    /// <summary>
    /// Loads the timing of the clips and works out where they play. Call it until <see cref="IsAllDataLoaded"/>, or until
    /// <see cref="HasError"/> says that it never will be.
    /// </summary>
    public void LoadAllNeededData()
    {
        if (IsAllDataLoaded) return;
        _clipInfoScope.ChangeReferences(clipInfoAssetReferences);
        // The check also records errors in the cache, so it has to run even while clips are still
        // loading.
        if (AreClipInfosLoaded()) BuildClipSections();
    }

    /// <summary>The sections between two bars of the track; with both 0 the whole track.</summary>
    public ClipSection[]? GetClipSectionsForBarRange(int startingBar, int endBar)
    {
        // The end bar is exclusive. With sections at bars 0–8 and 8–16, the range 4 to 12 gives
        // 4–8 and 8–12. A start that no section holds gives an empty array, and an end of 0 after
        // a positive start runs to the end of the track.
        var all = _localCache.clipSections;
        // The whole track is the cached array itself, so callers must not change its elements.
        if (all == null || (startingBar == 0 && endBar == 0)) return all;

        var taken = new List<ClipSection>();
        foreach (var section in all)
        {
            var holdsStart = section.startingTrackBar <= startingBar && startingBar < section.endTrackBar;
            if (taken.Count == 0 && !holdsStart) continue;

            // A foreach variable can't be passed by ref, so the cuts need a local.
            var part = section;
            if (taken.Count == 0) CutStart(ref part, startingBar);
            var isLast = section.startingTrackBar < endBar && endBar <= section.endTrackBar;
            if (isLast) CutEnd(ref part, endBar);
            taken.Add(part);
            if (isLast) break;
        }
        return [.. taken];
    }

    private bool AreClipInfosLoaded()
    {
        var areLoaded = true;
        // Unlike &&, &= evaluates its right side even when the left is already false, so one
        // pending clip does not hide the error of a later one.
        foreach (var reference in clipInfoAssetReferences) areLoaded &= IsLoaded(reference);
        foreach (var placement in clipData)
        {
            var isSound = IsSound(placement);
            if (!isSound) _localCache.hasError = true;
            areLoaded &= isSound;
        }
        return areLoaded;
    }

    /// <summary>
    /// The cast to long matters because Math.Abs throws for int.MinValue. Negative bars down to the
    /// limit pass.
    /// </summary>
    private bool IsSound(ClipData placement) => GetClipInfoRefForIndex(placement.clipIndex) != null &&
        Math.Abs((long)placement.startBar) <= HighestBar && Math.Abs((long)placement.endBar) <= HighestBar;

    private bool IsLoaded(ClipInfoAssetReference? reference)
    {
        // An error sticks until the cache is cleared, while a clip that is merely still loading
        // returns false without one.
        _localCache.hasError |= reference.HasError();
        return reference.TryGetLoadedAsset(out _);
    }

    private void BuildClipSections()
    {
        var sections = new ClipSection[clipData.Length];
        _localCache.duration = 0;
        // Both extremes start at the wrong end, so that the first clip range can replace them;
        // passed by ref below, they gather over all sections.
        _localCache.maxBeatLength = 0;
        _localCache.minBeatLength = float.MaxValue;
        var trackBar = 0;
        var trackTime = 0.0;
        for (var i = 0; i < sections.Length; i++)
        {
            if (!GetClipInfoRefForIndex(clipData[i].clipIndex).TryGetLoadedAsset(out var clipInfo)) continue;

            var section = CreateClipSection(i, clipInfo);
            section.startingTrackBar = trackBar;
            // The running bar is advanced and stored in one step, so the next section starts where
            // this one ends. Clip bars 4–12 followed by 0–4 become track bars 0–8 and 8–12.
            section.endTrackBar = trackBar += section.endClipBar - section.startingClipBar;
            section.StartTrackTimeNoTransition = trackTime;
            section.EndTrackTimeNoTransition =
                trackTime += section.EndClipTimeNoTransition - section.StartClipTimeNoTransition;
            sections[i] = section;

            // Overwritten on each pass: the last section decides, through EndTrackTime rather than
            // the time without transitions.
            _localCache.duration = section.EndTrackTime;
            clipInfo.GetMinAndMaxBeatLengthForClipRange(
                section.StartClipTimeNoTransition, section.EndClipTimeNoTransition,
                ref _localCache.minBeatLength, ref _localCache.maxBeatLength);
        }

        // Damaged bars can stretch a track beyond all measure; nobody could build its beats.
        if (trackTime <= ClipInfo.LatestTime) _localCache.clipSections = sections;
        else _localCache.hasError = true;
    }

    /// <summary>
    /// Fills in the clip's side only; the caller adds the place in the track. A placement that ends
    /// before it starts gets no length: bars 8 to 4 become 8 to 8.
    /// </summary>
    private ClipSection CreateClipSection(int clipDataIndex, ClipInfo clipInfo)
    {
        var placement = clipData[clipDataIndex];
        var endBar = Math.Max(placement.startBar, placement.endBar);
        return new ClipSection
        {
            clipDataIndex = clipDataIndex,
            clipIndex = placement.clipIndex,
            transitionClipIn = placement.GetTransitionIn(),
            transitionTrackIn = placement.GetTransitionIn(),
            transitionClipOut = placement.GetTransitionOut(),
            transitionTrackOut = placement.GetTransitionOut(),
            startVolume = 1f,
            endVolume = 1f,
            startingClipBar = placement.startBar,
            endClipBar = endBar,
            StartClipTimeNoTransition = clipInfo.GetTimeAtBar(placement.startBar),
            EndClipTimeNoTransition = clipInfo.GetTimeAtBar(endBar),
        };
    }

    /// <summary>
    /// Moves the start in bars and seconds alike, and drops the fade even if the bar stays. For a
    /// section at track bar 8 playing from clip bar 4, a start at 10 shifts both by 2, to 10 and 6;
    /// the track time grows by what the clip takes from bar 4 to 6.
    /// </summary>
    private void CutStart(ref ClipSection section, int startingBar)
    {
        section.RemoveTransitionIn();
        var shift = startingBar - section.startingTrackBar;
        if (shift <= 0 || !GetClipInfoRefForIndex(section.clipIndex).TryGetLoadedAsset(out var clipInfo)) return;

        var oldClipTime = section.StartClipTimeNoTransition;
        section.startingTrackBar = startingBar;
        section.startingClipBar += shift;
        section.StartClipTimeNoTransition = clipInfo.GetTimeAtBar(section.startingClipBar);
        section.StartTrackTimeNoTransition += section.StartClipTimeNoTransition - oldClipTime;
    }

    private void CutEnd(ref ClipSection section, int endBar)
    {
        section.RemoveTransitionOut();
        if (!GetClipInfoRefForIndex(section.clipIndex).TryGetLoadedAsset(out var clipInfo)) return;

        var oldClipTime = section.EndClipTimeNoTransition;
        // Must come before endTrackBar is overwritten, since the difference needs the old end.
        // Cutting track bar 16 to 12 adds -4 to the clip's end, and the time difference below is
        // negative likewise.
        section.endClipBar += endBar - section.endTrackBar;
        section.endTrackBar = endBar;
        section.EndClipTimeNoTransition = clipInfo.GetTimeAtBar(section.endClipBar);
        section.EndTrackTimeNoTransition += section.EndClipTimeNoTransition - oldClipTime;
    }

    private sealed class LocalCache
    {
        public ClipSection[]? clipSections;
        public double duration;
        public double minBeatLength;
        public double maxBeatLength;
        public bool hasError;
        public int clearCacheCount;

        /// <summary>
        /// Without the array IsAllDataLoaded is false again, so the next LoadAllNeededData rebuilds
        /// everything. The counter is the one field that survives.
        /// </summary>
        public void Clear()
        {
            clipSections = null;
            duration = minBeatLength = maxBeatLength = 0;
            hasError = false;
            clearCacheCount++;
        }
    }
}
