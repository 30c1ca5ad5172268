namespace Zelk.Playback;

public sealed partial class SoundEffectAssets
{
    public struct NamedSound
    {
        public string? name;
        public SoundEffect sound;
    }

    /// <summary>What is heard when a song ends with one of some ranks.</summary>
    public sealed class LevelCompleteRankSound
    {
        public string[] ranks = [];
        public SoundEffect sound;
        public SoundEffect achievedSound;

        /// <summary>"S" stands for "S+" too.</summary>
        public bool IsValidForRankStr(string rank)
        {
            foreach (var start in ranks)
                if (rank.StartsWith(start, StringComparison.Ordinal)) return true;
            return false;
        }
    }
}
