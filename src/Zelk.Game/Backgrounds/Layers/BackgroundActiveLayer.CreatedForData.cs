namespace Zelk.Backgrounds;

public sealed partial class BackgroundActiveLayer
{
    /// <summary>What the layer was last built for, and when it is time to build it again.</summary>
    private struct CreatedForData
    {
        /// <summary>In seconds. The same background is not built more often than this.</summary>
        private const double ShortestLife = 0.5;

        /// <summary>A path that is still being worked on is left alone until it has rested for so long.</summary>
        private const double PathRests = 0.2;

        public static readonly CreatedForData Default = new() { backgroundChangeCount = -1 };

        public BackgroundAtTime loadedBackground;
        public BackgroundMaterialReplacements? overrideMaterialReplacements;
        public PlayState? playState;
        public PlayableTrackData? trackData;
        public PlayableTrackDataHandle? trackDataHandle;
        public SplineTrackData? splineData;
        public SphereSizeSettings sphereSizeSettings;
        public int lyricsEnabled, splineDataCache, backgroundChangeCount;
        public bool forceRecreate, shouldSpawnObjects;
        private double _lastRecreatedAtTime, _updateAtTime;

        /// <summary>Takes over what is wanted now.</summary>
        /// <returns>Whether the layer has to be built anew. If that is forced, nothing old may be used again.</returns>
        public bool Update(in CreatedForData wanted, out bool isForced)
        {
            isForced = false;
            var now = Clock.RealNow;
            if (_lastRecreatedAtTime + ShortestLife > now &&
                ReferenceEquals(wanted.loadedBackground.background, loadedBackground.background)) return false;

            isForced = forceRecreate || wanted.forceRecreate || shouldSpawnObjects != wanted.shouldSpawnObjects ||
                backgroundChangeCount != wanted.backgroundChangeCount;
            if (!isForced)
            {
                var hasChanged = !IsFor(wanted);
                if (Utils.UpdateValue(ref splineDataCache, wanted.splineDataCache)) _updateAtTime = now;
                if (_updateAtTime > 0 ? _updateAtTime + PathRests >= now : !hasChanged) return false;
            }
            this = wanted with { forceRecreate = false, _updateAtTime = 0, _lastRecreatedAtTime = now };
            return true;
        }

        private readonly bool IsFor(in CreatedForData other) =>
            ReferenceEquals(trackData, other.trackData) && ReferenceEquals(trackDataHandle, other.trackDataHandle) &&
            ReferenceEquals(overrideMaterialReplacements, other.overrideMaterialReplacements) &&
            ReferenceEquals(playState, other.playState) && ReferenceEquals(splineData, other.splineData) &&
            loadedBackground.IsAbout(other.loadedBackground) && sphereSizeSettings.IsAbout(other.sphereSizeSettings) &&
            lyricsEnabled == other.lyricsEnabled;
    }
}
