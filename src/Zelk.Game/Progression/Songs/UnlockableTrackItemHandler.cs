/*
 * Shows one song of a tier as a closed case or an open disc, and handles the press on it.
 * SetupListItem binds the row to a song; a press then goes to the open song, or spends a key and
 * adds a sequence to the shared ActiveUnlockSequences. OnUpdate looks that sequence up by song
 * number in each frame and drives the animators from it. As the row keeps no sequence itself, an
 * opening carries on when the song is set up in another row.
 */
namespace Unlocks;

/// <summary>A song that opens with a key: it lies in a case, which a press opens when there is a key for it.</summary>
public sealed partial class UnlockableTrackItemHandler : Behaviour, ISelectionListItemHandler
{
    private const float HoldFriction = 0.5f, LetGoFriction = 0.8f;
    private const float DarkAlpha = 0.275f;

    private static readonly int HeldHash = Animator.Hash("Held"), UnlockTimeHash = Animator.Hash("UnlockTime");

    public SceneObject? caseObject, lockedIcon;
    public Animator? cdAnimator;
    public TranslatedText? buttonLabel, trackNumberLabel;
    public CanvasGroup? itemCanvasGroup;

    [NotStored] private ParentComponentGetter<UnlockableTracksTierDisplayHandler> _parentTier;
    /// <summary>
    /// Null until the first UpdateSequenceAnim, which therefore sets labels and objects whatever
    /// the state is. Presses are ignored until then.
    /// </summary>
    [NotStored] private bool? displayingAsUnlocked;
    [NotStored] private float _heldAmount;
    [NotStored] private int m_trackId;

    /// <summary>How firmly the case is held, from 0 to 1.</summary>
    public float HeldAmount
    {
        get => _heldAmount;
        set
        {
            if (!Utils.UpdateValue(ref _heldAmount, value)) return;
            SceneObject.Get<Animator>()?.SetFloat(HeldHash, value);
            cdAnimator.Alive()?.SetLayerWeight(1, value);
        }
    }

    public void SetupListItem(ItemWithContext item)
    {
        var song = item.GetMetadata()?.TrackInfoMetadata;
        // A row without song data gets 0, a number that no tier takes in, so it can't spend a key.
        m_trackId = song?.trackId ?? 0;
        trackNumberLabel.SetIntParam(song?.trackOrder ?? 0);
        var sequence = GetActiveSequenceForTrackId(m_trackId);
        // Set at once and not eased, or a reused row would show the hold of its last song fading.
        HeldAmount = sequence != null ? 1f : 0f;
        UpdateSequenceAnim(sequence);
    }

    public void OnPressed()
    {
        if (displayingAsUnlocked is not { } isOpen || GetActiveSequenceForTrackId(m_trackId) != null) return;
        var sounds = SoundEffectAssets.Instance;
        if (isOpen)
        {
            sounds?.forwardSound.Play();
            ZuTrackUnlockListMenu.GoToSong(SceneObject.FindInAncestors<ZuSelectionListItemDisplay>()?.Item.GetMetadata());
        }
        else if (!InitiateUnlockSequence()) sounds?.GetSoundEffect("Error").Play();
    }

    /// <returns>Whether a key was spent on the song.</returns>
    public bool InitiateUnlockSequence()
    {
        // The running sequence is checked first because UnlockTrack already spends the key.
        if (GetActiveSequenceForTrackId(m_trackId) != null || !UnlockableTracksTier.UnlockTrack(m_trackId)) return false;
        ActiveUnlockSequences.Add(new ActiveUnlockSequence(m_trackId, Clock.UnscaledTime));
        return true;
    }

    public void UpdateSequenceAnim(ActiveUnlockSequence? sequence)
    {
        // The case is seen to open before the song counts as open.
        var isOpen = sequence == null && PlayerSettingsData.Instance?.UnlockedTracks?.Contains(m_trackId) == true;
        if (displayingAsUnlocked != isOpen)
        {
            displayingAsUnlocked = isOpen;
            buttonLabel.SetTranslation(isOpen ? Strings.PlaySong : Strings.UnlockTrack);
            lockedIcon.Alive()?.SetActiveIfNeeded(!isOpen);
            trackNumberLabel.Alive()?.SceneObject.SetActiveIfNeeded(isOpen);
            caseObject.Alive()?.SetActiveIfNeeded(!isOpen);
        }
        // The division comes before the ??: 0.5 seconds of 2 give 0.25, and no sequence gives 0.
        cdAnimator.Alive()?.SetFloat(UnlockTimeHash, sequence?.timeSince / ActiveUnlockSequence.Seconds ?? 0f);
        if (!itemCanvasGroup.IsAlive()) return;
        var light = isOpen || sequence != null ? 1f : GetAvailability();
        // Availability 0 gives 0.275, 0.5 gives 0.6375 and 1 gives full alpha.
        var alpha = DarkAlpha + (1f - DarkAlpha) * light;
        if (itemCanvasGroup.Alpha != alpha) itemCanvasGroup.Alpha = alpha;
    }

    protected override void OnUpdate()
    {
        var sequence = GetActiveSequenceForTrackId(m_trackId);
        var isHeld = sequence != null;
        var rest = MathUtils.GetChangeAmountFromFriction(isHeld ? HoldFriction : LetGoFriction, Clock.UnscaledDelta).Clamp01();
        HeldAmount = MathUtils.LerpUntilClose(_heldAmount, isHeld ? 1f : 0f, rest);
        UpdateSequenceAnim(sequence);
    }

    /// <summary>The songs of a tier light up one after the other.</summary>
    private float GetAvailability()
    {
        if (_parentTier.GetValue(this)?.Tier is not { trackIds: { Count: > 0 } ids } tier) return 0f;
        // Each song lights up over half of the tier's amount, later songs starting later. In a
        // tier of 4, the song at index 2 starts at 0.5 * 2 / 4 = 0.25 and is full at 0.75. A song
        // not found counts as the first.
        var from = 0.5f * Math.Max(ids.IndexOf(m_trackId), 0) / ids.Count;
        return MathUtils.UnlerpClamped(from, from + 0.5f, tier.CurrentAvailablilityAmount);
    }
}
