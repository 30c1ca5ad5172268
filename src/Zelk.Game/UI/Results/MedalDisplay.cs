/*
 * Turns a MedalValue into meshes, materials, a combo badge and an animator state. The value comes
 * in two ways: OnTrackOrDifficultyChanged picks it from the play or the best medals of the track,
 * or, with manualSetup on, other code passes it to Setup. Setup keeps it in _currentValue and
 * calls ShowMeshes only when it has changed, then UpdateDisplayState, which can also be called
 * alone while the results are being told. OnDisable forgets the value, so the first Setup
 * afterwards draws afresh.
 */
namespace Zelk.UI;

/// <summary>Shows a medal: its shape tells the difficulty, its metal the rank.</summary>
public sealed class MedalDisplay : ZuSelectionListItemHandler_TrackDifficultyBase
{
    /// <summary>Of a medal whose play went on after it had failed.</summary>
    public const float FailedAlpha = 0.5f;

    private static readonly int StateHash = Animator.Hash("State");
    /// <summary>
    /// Ordered by difficulty index, not by size: index 4 gives 6.5 and index 5 gives 6.
    /// </summary>
    private static readonly float[] PolygonSides = [3.5f, 4.5f, 5f, 5.5f, 6.5f, 6f, 7f];

    /// <summary>Somebody else calls <see cref="Setup"/>.</summary>
    public bool manualSetup;
    public MeshFilter[] rankMeshFilters = [];
    public MeshFilter? difficultyMesh;

    /// <summary>For full combos.</summary>
    public MeshFilter? fcBadge;
    public Renderer[] applyMaterialTo = [];
    public RoundedPolygon? roundedPolygon;
    public ClippableMeshRenderer? clippableMesh;

    /// <summary>Also shows that all attempts have failed.</summary>
    public bool allowFailMedal = true;

    /// <summary>A medal of a harder difficulty stands in for one that is missing.</summary>
    public bool showNextBestIfNoMedal;

    [NotStored] private AnimatorCache _animatorCache;
    /// <summary>
    /// Null until Setup has run since the last OnDisable; PlayRankSound is silent for as long.
    /// </summary>
    [NotStored] private MedalValue? _currentValue;

    /// <summary>What the animator's "State" stands for.</summary>
    public enum MedalDisplayState
    {
        /// <summary>
        /// These numbers go to the animator as they are, and UpdateDisplayState asks for Achieved
        /// or more, so Default has to stay the lowest.
        /// </summary>
        Default = 0,
        Achieved = 1,
        NewBestAchieved = 2,
        FailedToAchieve = 3,
        NotAwarded = 4,
    }

    public override bool AllowRapidUpdates => true;

    /// <summary>Between two numbers of sides a polygon has rounder corners.</summary>
    public static float GetPolygonSidesForDifficulty(TrackData.DifficultyType difficulty) =>
        PolygonSides.GetClampedElementOrDefault(TrackData.GetIndexForDifficultyType(difficulty));

    public static SoundEffectAssets.LevelCompleteRankSound? GetRankSound(string rankStr)
    {
        // The first entry that accepts the rank wins, so the order of the list matters.
        foreach (var sound in SoundEffectAssets.Instance?.levelCompleteRankSounds ?? [])
            if (sound.IsValidForRankStr(rankStr)) return sound;
        return null;
    }

    public static void PlayRankSound(string? rankStr, FullComboState comboState)
    {
        if (rankStr.IsNullOrEmpty() || SoundEffectAssets.Instance is not { } sounds) return;
        // A combo sound takes the place of the rank's own: only a state of None or below plays by
        // rank, what lies between None and Perfect plays the full combo sound, and the rest the
        // perfect one.
        var sound = comboState switch
        {
            <= FullComboState.None => GetRankSound(rankStr!)?.sound ?? default,
            < FullComboState.Perfect => sounds.levelCompleteFCSound,
            _ => sounds.levelCompletePFCSound,
        };
        sound.Play();
    }

    public void PlayRankSound()
    {
        if (_currentValue is { } medal) PlayRankSound(medal.RankStr, medal.comboState);
    }

    public void Setup(MedalValue medal)
    {
        // A value below zero stands for failed attempts. It is swapped before the comparison, so
        // _currentValue never holds it where it may not be shown.
        if (!allowFailMedal && medal.value < 0) medal = default;
        // The failed flag is compared as well because ShowMeshes takes the transparency from it.
        if (_currentValue is not { } shown || !shown.Equals(medal) || shown.failed != medal.failed)
        {
            _currentValue = medal;
            if (MedalDisplayConfig.Instance is not { } config) return;
            ShowMeshes(config, medal);
        }
        UpdateDisplayState();
    }

    public void UpdateDisplayState()
    {
        // The medal itself yields only Default or NotAwarded. An active sequence animator
        // overrules it from Achieved upwards: with a valid medal and NewBestAchieved there, 2 is
        // sent, while its Default changes nothing.
        var state = _currentValue is { IsValid: true } ? MedalDisplayState.Default : MedalDisplayState.NotAwarded;
        if (ZuCompleteSequenceAnimator.Instance is { IsActiveAndEnabled: true, animatedValues.MedalDisplayState: >= MedalDisplayState.Achieved and var told })
            state = told;
        _animatorCache.SetIntegerIfNeeded(StateHash, (int)state);
    }

    protected override void OnCreated() => _animatorCache = new AnimatorCache(this);

    protected override void OnEnable()
    {
        base.OnEnable();
        UpdateDisplayState();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _currentValue = null;
    }

    protected override void OnTrackOrDifficultyChanged(MetadataHandle? track, TrackData.DifficultyType difficultyType)
    {
        if (manualSetup) return;
        // An item that carries a play shows the medal of that play, even if the track has a better
        // one.
        Setup(ParentDisplayItem.item is IPlayStateItem play ? new MedalValue(play.PlayState, 1.0) : GetBest(track, difficultyType));
    }

    private MedalValue GetBest(MetadataHandle? track, TrackData.DifficultyType difficulty)
    {
        var medal = track.GetMedalForDifficulty(difficulty);
        // Its own medal is kept if it is worth 1 or more; a failed one, being below zero, gives
        // way like a missing one.
        if (!showNextBestIfNoMedal || medal.value >= 1 || difficulty > TrackData.DifficultyType.Zu) return medal;
        // The search starts at ZiriZu and goes down from Zu to just above the difficulty asked
        // for. Only a strictly higher rank replaces the find, so of two equal ranks the one looked
        // at first stays.
        medal = track.GetMedalForDifficulty(TrackData.DifficultyType.ZiriZu);
        for (var harder = TrackData.DifficultyType.Zu; harder > difficulty; harder--)
            if (track.GetMedalForDifficulty(harder) is var other && other.Rank > medal.Rank) medal = other;
        return medal;
    }

    private void ShowMeshes(MedalDisplayConfig config, MedalValue medal)
    {
        var outlines = medal.IsValid ? config.meshPerDifficulty : config.outlinePerDifficulty;
        difficultyMesh.SetSharedMesh(outlines.GetElementOrDefault(medal.DifficultyIndex));
        var (mesh, material) = (config.meshPerRank.GetElementOrDefault(medal.Rank), config.materialPerRank.GetClampedElementOrDefault(medal.Rank));
        var badge = medal.comboState switch
        {
            >= FullComboState.Perfect => config.pfcBadgeMesh,
            > FullComboState.None => config.fcBadgeMesh,
            _ => null,
        };
        // This has to follow the choice by rank and combo, since it replaces all three results and
        // leaves no badge.
        if (medal.value < 0) (mesh, material, badge) = (config.failMesh, config.failMaterial, null);

        foreach (var filter in rankMeshFilters) filter.SetSharedMesh(mesh);
        foreach (var renderer in applyMaterialTo) renderer.SharedMaterial = material;
        if (clippableMesh.IsAlive()) clippableMesh.alphaMultipler = medal.failed ? FailedAlpha : 1f;
        if (roundedPolygon.IsAlive()) roundedPolygon.Sides = GetPolygonSidesForDifficulty(medal.difficulty);
        fcBadge.Alive()?.SceneObject.SetActiveIfNeeded(badge != null);
        if (badge != null) fcBadge.SetSharedMesh(badge);
    }
}
