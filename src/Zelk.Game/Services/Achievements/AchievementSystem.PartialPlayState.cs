namespace Zelk.Services;

public sealed partial class AchievementSystem
{
    /// <summary>What is remembered of a play when the next one has begun.</summary>
    public readonly struct PartialPlayState(PlayState playState)
    {
        public readonly bool isInPracticeMode = playState.IsInPracticeMode;

        /// <summary>None after an endless play: who stopped in its fifth song has not failed the first one.</summary>
        public readonly TrackInfoAssetReference? TrackInfoRef = playState.IsEndless ? null : playState.TrackInfoRef;
        public readonly float health = playState.Health;
        public readonly TrackData.DifficultyType CurrentDifficulty = playState.CurrentDifficulty;
        public readonly PlayStateStatus playStateStatus = playState.playStateStatus;
        public readonly FullComboState fullComboState = playState.FullComboState;

        public bool CompletedWithoutFailing => playStateStatus == PlayStateStatus.Success && health > 0f;
    }
}
