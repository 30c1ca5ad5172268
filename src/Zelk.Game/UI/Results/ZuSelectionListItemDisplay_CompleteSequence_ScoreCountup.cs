/*
 * Grows a score bar and a row of rank segments along with fillAmount. Setup resets the amount and
 * has MakeRows clone the template, once per rank, into _rankThresholds. From then on OnUpdate
 * turns the amount into a share of the highest possible score and lets Show fill each row between
 * its two percentages. A row that has been reached stays so until the next Setup builds new ones.
 */
namespace ZuMenuPlay.LevelComplete;

/// <summary>Fills a bar with the score, past the ranks that it is worth.</summary>
public sealed class ZuSelectionListItemDisplay_CompleteSequence_ScoreCountup : ZuSelectionListItemDisplay
{
    private const decimal LowestPercentage = 30m, LowestRankEndsAt = 40m;
    private const float RowHeight = 80f, RowHeightStep = 10f;

    private static readonly int AchievedHash = Animator.Hash("Achieved");

    /// <summary>An animation lets it run from 0 to 1.</summary>
    public float fillAmount;
    public SceneObject? rankThresholdItem;
    public RectTransform? scoreFillTransform;

    private readonly List<Threshold> _rankThresholds = [];

    private sealed class Threshold
    {
        public bool hasTurnedOn;
        public AnimatorCache animator;
        public RectTransform? fillTransform;
        public string rankStr = "";
        public decimal percentageMin, percentageMax;
        public SceneObject? gameObject;
    }

    [field: NotStored] public SelectionListItem_CompleteSequence_CountUpScore? CompleteItem { get; private set; }

    public override bool TemplateValidForItem(ItemWithContext item) =>
        item.item is SelectionListItem_CompleteSequence_CountUpScore { PlayState.playStateStatus: PlayStateStatus.Success };

    public override void Setup()
    {
        CompleteItem = Item.item as SelectionListItem_CompleteSequence_CountUpScore;
        fillAmount = 0f;
        if (rankThresholdItem.IsAlive()) MakeRows(rankThresholdItem);
    }

    protected override void OnUpdate()
    {
        if (!scoreFillTransform.IsAlive()) return;
        var play = CompleteItem?.PlayState;
        // The lower bound of 1 avoids a division by zero when there is no play. Half filled, a
        // score of 900000 out of 1000000 gives 0.45.
        var fill = fillAmount * (play?.TotalScore ?? 0) / Math.Max(play?.MaxPossibleScoreState.MaxPossibleScore ?? 0, 1);
        scoreFillTransform.AnchorMax = new Vector2(fill, 1f);
        foreach (var row in _rankThresholds) Show(row, fill);
    }

    private static void Show(Threshold row, float fill)
    {
        if (row.fillTransform.IsAlive())
        {
            // A row from 40 to 50 is half full at a fill of 0.45, empty below 0.4 and full from
            // 0.5 on.
            var share = MathUtils.UnlerpClamped((float)row.percentageMin, (float)row.percentageMax, fill * 100f);
            row.fillTransform.AnchorMax = new Vector2(share, row.fillTransform.AnchorMax.Y);
        }
        // Leaving here keeps the sound from playing again in every later frame.
        if (row.hasTurnedOn) return;
        row.hasTurnedOn = (decimal)fill * 100m >= row.percentageMax;
        if (row.hasTurnedOn) MedalDisplay.GetRankSound(row.rankStr)?.achievedSound.Play();
        row.animator.SetBoolIfNeeded(AchievedHash, row.hasTurnedOn);
    }

    /// <summary>One for each whole rank. The last ones are narrower, and stand higher.</summary>
    private void MakeRows(SceneObject template)
    {
        // The rows of an earlier Setup go first, or they would stand beside the new ones. The
        // template is not in this list and stays for further cloning.
        foreach (var row in _rankThresholds) DestroyNow(row.gameObject);
        _rankThresholds.Clear();
        template.SetActive(false);
        var ranks = TrackDataMetadata.RankConversion;
        var from = LowestPercentage;
        // Takes the second entry of each pair: ranks[1] for row 0, ranks[3] for row 1. An odd
        // entry at the end is left out.
        for (var i = 0; i + 1 < ranks.Count; i += 2)
        {
            var (percentage, rank) = ranks[i + 1];
            // The first row runs from 30 to at least 40, so a lowest rank given at 0 still gets a
            // width of 10 and not a negative one.
            var to = Math.Max(percentage, LowestRankEndsAt);
            AddRow(template, rank, i / 2, from, to);
            from = to;
        }
    }

    private void AddRow(SceneObject template, string rank, int index, decimal from, decimal to)
    {
        var made = SceneObject.Instantiate(template, template.Transform.Parent);
        // Width follows the span in percent, so 90 to 95 gets half the share of 30 to 40. Heights
        // go 80, 90, 100 and so on.
        if (made.Get<LayoutElement>() is { } size)
            (size.PreferredHeight, size.FlexibleWidth) = (RowHeight + index * RowHeightStep, (float)(to - from));
        made.SetActive(true);
        if (made.FindInDescendants<TranslatedText>(inactiveToo: true) is not { } text) return;
        text.SetStringParam(rank);
        _rankThresholds.Add(new Threshold
        {
            rankStr = rank,
            gameObject = made,
            animator = new AnimatorCache(made.FindInDescendants<Animator>(inactiveToo: true)),
            percentageMin = from,
            percentageMax = to,
            fillTransform = made.Transform.FindChild("Fill") as RectTransform,
        });
    }
}
