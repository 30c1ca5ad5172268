namespace Zelk.Gameplay;

public sealed partial class PlayState
{
    /// <summary>Below the tuned amount only every third point of damage counts.</summary>
    private const int ReducedLossDivisor = 3;

    /// <summary>So much or less is a warning.</summary>
    public const int LowHealth = 119;

    public int MaxHealth
    {
        get
        {
            var maxHealth = TrackData?.MaxHealth ?? 0;
            modifiers?.GetMaxHealthOverride(this, ref maxHealth);
            return maxHealth;
        }
    }

    /// <summary>How long one unit takes to come back; 0 when none does.</summary>
    public TrackTick TicksPerHealthUnitRevive
    {
        get
        {
            var reviveSpeed = TrackData?.HealthReviveSpeed ?? 0f;
            modifiers?.GetHealthReviveSpeedOverride(this, ref reviveSpeed);
            return reviveSpeed > 0f ? (1.0 / reviveSpeed).ToTrackTick() : TrackTick.Zero;
        }
    }

    /// <summary>Comes back with time, but not from 0.</summary>
    public int Health
    {
        get
        {
            if (_health == Uninitialised) _health = MaxHealth;
            if (_health < 1) return 0;

            var ticksPerUnit = (long)TicksPerHealthUnitRevive;
            if (ticksPerUnit <= 0) return Math.Min(_health, MaxHealth);
            var maxHealth = MaxHealth;
            var elapsed = ((long)(_currentTrackTick - _healthChangedAtTick)).Clamp(0, ticksPerUnit * maxHealth);
            return Math.Min(_health + (int)(elapsed / ticksPerUnit), maxHealth);
        }
        set
        {
            _health = value;
            _healthChangedAtTick = _currentTrackTick;
        }
    }

    /// <summary>Damage, which counts less when little health is left.</summary>
    public void SubtractHealth(int amount)
    {
        if (amount < 1) return;
        var threshold = GameplayVariables.Instance.reduceHealthLossBelowAmount;
        var full = Math.Min(Math.Max(Health - threshold, 0), amount);
        Health -= full;
        var rest = amount - full;
        if (rest >= 1) Health -= Math.Max(1, rest / ReducedLossDivisor);
    }

    /// <summary>Adds or takes health and notes it down. Answers how much was lost.</summary>
    public int ChangeHealth(int amount, TrackTick noteTick)
    {
        var before = Health;
        if (amount < 0) SubtractHealth(-amount);
        else Health = (before + amount).Clamp(0, MaxHealth);

        var after = Health;
        if (after != before) _healthChanges.Add(new HealthChange(before, after, noteTick));
        return before - after;
    }

    /// <summary>How much health the notes of a time gave or took.</summary>
    public int GetHealthChangeInTickRange(TrackTickRange tickRange)
    {
        var sum = 0;
        for (var i = _healthChanges.Count - 1; i >= 0 && _healthChanges[i].noteTick >= tickRange.min; i--)
            if (_healthChanges[i].noteTick <= tickRange.max) sum += _healthChanges[i].Change;
        return sum;
    }

    private void UpdateLowHealthTimer()
    {
        var isLow = Health is >= 1 and <= LowHealth;
        if (isLow && lowHealthTimer <= 0f && GetAllowFailureForPlayState() && !NoFailMode)
            (SoundEffectAssets.Instance?.lowHealthWarningSound ?? default).Play();
        lowHealthTimer = isLow ? lowHealthTimer + Clock.UnscaledDelta : 0f;
    }

    /// <summary>How strongly the track warns of low health: in time with the music, or steadily when nothing may flash.</summary>
    public float GetHurtFlashAmount()
    {
        const float StartsAt = 150f, FullAfter = 50f, Steady = 0.5f;
        var left = Health;
        if (left < 1 || TrackData is not { } track) return 0f;
        var beat = track.GetBeatAtTime(currentTrackTime);
        var pulse = beat.AsDouble / track.Beats.GetBeatsPerPulse(beat);
        var flash = Settings.DisableFlashes
            ? Steady
            : GameplayVariables.Instance.lowHealthFlashCurve?.Evaluate((float)(pulse - Math.Floor(pulse))) ?? 0f;
        return ((StartsAt - left) / FullAfter).Clamp01() * flash;
    }
}
