using System.Runtime.CompilerServices;

namespace GameSystems.TrackPlayback;

public sealed partial class TrackOutputMix
{
    /// <summary>
    /// Warps the music for a moment after a hit: music from another moment covers what would play. A warp always begins
    /// softly, also over the one before it, which goes on below until nothing of it is heard.
    /// </summary>
    private struct HitWarp(TrackOutputStream stream, HitEffectResampleFrame[] effect, int hitsBefore)
    {
        private const long None = long.MaxValue;

        private int _hits = hitsBefore;
        private long _from = None, _fromBefore = None;

        /// <summary>How many frames beyond the one that is due a warp may read.</summary>
        public long Ahead { get; } = GetFurthestAhead(effect);

        /// <summary>Begins a warp at the frame that is read next if there was another hit.</summary>
        public void Hear(int hits, long frame)
        {
            if (!IsRunning(_fromBefore, frame) || IsCovering(frame - _from)) _fromBefore = None;
            if (hits == _hits) return;
            _hits = hits;
            // One that has hardly begun stands for this hit too.
            if (_fromBefore != None) return;
            _fromBefore = IsRunning(_from, frame) ? _from : None;
            _from = frame;
        }

        public readonly bool IsIdle(long frame, int count) => !IsRunning(_from, frame) || frame + count <= _from;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public readonly Vector2 Cover(Vector2 plain, long frame) => Cover(Cover(plain, _fromBefore, frame), _from, frame);

        private readonly Vector2 Cover(Vector2 plain, long from, long frame)
        {
            var since = frame - from;
            if (since <= 0 || since >= effect.Length) return plain;
            ref readonly var now = ref effect[since];
            var at = from + now.time.Frame;
            Vector2 here = stream.GetMusicFrame(at), next = stream.GetMusicFrame(at + 1);
            var warped = here + (next - here) * (float)now.time.SubFrame.Clamp01();
            return plain + now.volume * (warped - plain);
        }

        private static long GetFurthestAhead(HitEffectResampleFrame[] effect)
        {
            var ahead = 0L;
            for (var i = 0; i < effect.Length; i++) ahead = Math.Max(ahead, effect[i].time.Frame + 1 - i);
            return ahead;
        }

        private readonly bool IsRunning(long from, long frame) => from != None && frame - from < effect.Length;

        private readonly bool IsCovering(long since) => since >= 0 && since < effect.Length && effect[since].volume >= 1f;
    }
}
