/*
 * Draws the level, the experience within it and the unspent keys, and holds all bars to the same
 * values through one static DisplayState. OnExpAwarded raises unclaimedExp, which keeps ShownExp
 * at the old total until a sequence counts the award in. Each bar polls in OnUpdate and redraws
 * level and progress only when the shown experience or the minimum level has changed, while the
 * keys are refreshed every time. A bar that is disabled leaves ActiveDisplays and ends its
 * sequence.
 */
namespace Unlocks;

/// <summary>
/// The bar that shows the player's level and experience. What a play has earned is counted in by a sequence; until then all
/// bars show what was there before.
/// </summary>
public sealed partial class UnlockProgressionDisplay : Behaviour
{
    private const float SmallestFill = 0.0001f;
    private const float KeyScaleFriction = 0.8f;

    /// <summary>Experience within the level, and what the level needs.</summary>
    public TranslatedText? progressNumbersText;
    public TranslatedText[] levelTexts = [];

    /// <summary>Its right anchor follows the experience.</summary>
    public RectTransform? filledBar;
    public CanvasGroup? awardSectionCanvasGroup;
    public TranslatedText? expAwarded, bonusExpAwarded;

    /// <summary>Keys that are not spent yet.</summary>
    public TranslatedText? keyCount;
    public RectTransform? keyCountContainer;

    /// <summary>
    /// The pair drawn last. It is null at first, so a new bar draws once whatever the values are.
    /// </summary>
    [NotStored] private (long Exp, int? MinimumLevel)? _current;
    /// <summary>
    /// Counted from zero. Show writes it and ShowKeys reads it, so the keys must be updated after
    /// the level.
    /// </summary>
    [NotStored] private int m_currentLevel;

    static UnlockProgressionDisplay() => StaticState.OnReset(static () =>
    {
        ActiveDisplays.Clear();
        DisplayState = new GlobalDisplayState();
    });

    /// <summary>What all bars show. It outlives the screens.</summary>
    public sealed class GlobalDisplayState
    {
        /// <summary>Awarded, and not yet counted in.</summary>
        public int unclaimedExp;
        /// <summary>
        /// While set, it goes before the stored experience less the unclaimed part.
        /// </summary>
        public long? expDisplayOverride;
        /// <summary>
        /// A floor under the level that the experience gives, needed while the count rests one
        /// point below the next level.
        /// </summary>
        public int? displayMinimumLevel;
        /// <summary>
        /// Shared, so that several bars report a level once between them. CompleteAnim leaves it as
        /// it is.
        /// </summary>
        public int? levelSentToAchievemtSystem;

        public void CompleteAnim() => (unclaimedExp, expDisplayOverride, displayMinimumLevel) = (0, null, null);
    }

    public static List<UnlockProgressionDisplay> ActiveDisplays { get; } = [];

    public static GlobalDisplayState DisplayState { get; private set; } = new();

    /// <summary>The level that all bars show, which may be behind the player's own.</summary>
    public static int ShownLevel => GetShownLevel((ShownExp, DisplayState.displayMinimumLevel));

    /// <summary>
    /// With 500 stored and 120 unclaimed the bars show 380, until an override takes over.
    /// </summary>
    private static long ShownExp => DisplayState.expDisplayOverride ?? StoredExp - DisplayState.unclaimedExp;

    private static long StoredExp => PlayerSettingsData.Instance?.Exp.Value ?? 0;

    /// <summary>Whoever adds to the player's experience says so here, in the same frame.</summary>
    public static void OnExpAwarded(int regular, int bonus)
    {
        if (regular < 1 && bonus < 1) return;
        DisplayState.expDisplayOverride = null;
        // The stored total has to rise in the same frame. If it came later, the bars would fall by
        // this amount in between.
        DisplayState.unclaimedExp += regular + bonus;
    }

    protected override void OnStart()
    {
        if (awardSectionCanvasGroup.IsAlive())
        {
            awardSectionCanvasGroup.Alpha = 0f;
            awardSectionCanvasGroup.SceneObject.SetActive(false);
        }
        expAwarded.Alive()?.SceneObject.SetActive(false);
        bonusExpAwarded.Alive()?.SceneObject.SetActive(false);
    }

    protected override void OnEnable() => ActiveDisplays.Add(this);

    protected override void OnDisable()
    {
        ActiveDisplays.Remove(this);
        EndSequence();
    }

    protected override void OnUpdate()
    {
        if (UnlockProgressionConfig.Instance is not { } ladder) return;
        var shown = (ShownExp, DisplayState.displayMinimumLevel);
        if (Utils.UpdateValue(ref _current, shown)) Show(ladder, shown);
        ShowKeys(ladder);
    }

    /// <summary>
    /// The higher of the two levels wins; without a ladder the experience counts as level 0.
    /// </summary>
    private static int GetShownLevel((long Exp, int? MinimumLevel) shown) =>
        Math.Max(UnlockProgressionConfig.Instance?.GetLevelForExp(shown.Exp).Index ?? 0, shown.MinimumLevel ?? 0);

    private void Show(UnlockProgressionConfig ladder, (long Exp, int? MinimumLevel) shown)
    {
        var level = ladder.GetLevelForExp(shown.Exp);
        m_currentLevel = GetShownLevel(shown);
        // The level is noted only when there is a provider to take it; without one the report is
        // tried again at the next redraw.
        if (DisplayState.levelSentToAchievemtSystem != m_currentLevel && AchievementSystem.Instance is { AchievementsProvider: not null } achievements)
        {
            DisplayState.levelSentToAchievemtSystem = m_currentLevel;
            achievements.LevelChanged(m_currentLevel);
        }

        // Kept between 0 and the size of the level: Required 100, a size of 50 and 130 shown give
        // 30. A level that needs nothing gives 0.
        var progress = Math.Max(0, Math.Min(level.RequiredForNextLevel, shown.Exp - level.Required));
        if (progressNumbersText.IsAlive())
        {
            progressNumbersText.ParameterType = TranslatedText.ParamType.IntInt;
            (progressNumbersText.IntParam1, progressNumbersText.IntParam2) = ((int)progress, (int)level.RequiredForNextLevel);
        }
        // Levels count from zero in the code and from one on the screen.
        foreach (var text in levelTexts) text.SetIntParam(m_currentLevel + 1);
        if (!filledBar.IsAlive()) return;
        // The divisor is at least 1, because a level may need nothing.
        var fill = progress / (float)Math.Max(level.RequiredForNextLevel, 1);
        filledBar.AnchorMax = new Vector2(MathF.Max(fill, SmallestFill), filledBar.AnchorMax.Y);
    }

    /// <summary>
    /// Goes by the shown level, so keys for a new level appear when the bar gets there, not when
    /// the experience is stored. The container grows to full size with one key or more and shrinks
    /// to nothing without.
    /// </summary>
    private void ShowKeys(UnlockProgressionConfig ladder)
    {
        if (!keyCount.IsAlive()) return;
        var keys = Math.Max(0, ladder.GetExpectedKeysForLevel(m_currentLevel) - (PlayerSettingsData.Instance?.UnlockedTracks?.Count ?? 0));
        keyCount.SetIntParam(keys);
        if (!keyCountContainer.IsAlive()) return;
        var before = keyCountContainer.LocalScale.X;
        // Unscaled time keeps this moving at its own pace whatever the game's time scale is.
        var scale = MathUtils.LerpUntilClose(before, keys >= 1 ? 1f : 0f, MathUtils.GetChangeAmountFromFriction(KeyScaleFriction, Clock.UnscaledDelta));
        keyCountContainer.SceneObject.SetActiveIfNeeded(scale > 0f);
        // A container at rest is not laid out again.
        if (scale == before) return;
        keyCountContainer.LocalScale = new Vector3(scale);
        LayoutRebuilder.MarkForRebuild(keyCountContainer);
    }
}
