namespace Brenko.Engine;

/// <summary>The different values that a set of clips writes, so that clips which write the same one can be mixed.</summary>
internal sealed class ClipValues
{
    private readonly List<ClipTrack> _values = [];
    private readonly Dictionary<Clip, int[]> _places = [];

    /// <summary>For each value a track that writes it.</summary>
    public IReadOnlyList<ClipTrack> Values => _values;

    /// <summary>For each track of the clip, the number of its value.</summary>
    public int[] PlacesOf(Clip clip)
    {
        if (_places.TryGetValue(clip, out var places)) return places;
        places = new int[clip.Tracks.Count];
        for (var i = 0; i < places.Length; i++) places[i] = PlaceOf(clip.Tracks[i]);
        return _places[clip] = places;
    }

    private int PlaceOf(ClipTrack track)
    {
        var place = _values.FindIndex(v => v.Path == track.Path && v.Channel.Equals(track.Channel));
        if (place >= 0) return place;
        _values.Add(track);
        return _values.Count - 1;
    }
}
