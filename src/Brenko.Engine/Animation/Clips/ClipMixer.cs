namespace Brenko.Engine;

/// <summary>
/// Mixes what clips say about the values below one object, layer over layer, and writes each value once. A value that
/// nobody animates any more goes back, once, to what it was before the first clip, where it can be read.
/// </summary>
internal sealed class ClipMixer
{
    private struct Slot
    {
        public Channel Channel;
        public EngineObject? Target;
        public Vector4 Rest, Sum, Value;
        public float Share;
        public bool HasRest, IsSet, WasSet;
    }

    private readonly ClipValues _values;
    private readonly Slot[] _slots;
    private readonly List<Component> _told = [];

    /// <param name="values">Must know all clips already.</param>
    public ClipMixer(SceneObject root, ClipValues values)
    {
        _values = values;
        _slots = new Slot[values.Values.Count];
        for (var i = 0; i < _slots.Length; i++)
        {
            var track = values.Values[i];
            ref var slot = ref _slots[i];
            slot.Channel = track.Channel;
            slot.Target = root.Transform.FindPath(track.Path) is { } at ? track.Channel.FindTarget(at.SceneObject) : null;
            if (slot.Target is null)
            {
                Log.Warning($"An animation finds nothing to write at '{track.Path}' below {root}.");
                continue;
            }
            slot.HasRest = track.Channel.TryRead(slot.Target, out slot.Rest);
            if (slot.Target is Component { Type.HasAnimated: true } c && !_told.Contains(c)) _told.Add(c);
        }
    }

    /// <summary>Takes a clip into the present layer. The shares of one layer add up to 1 at most.</summary>
    public void Add(Clip clip, float time, float share)
    {
        var places = _values.PlacesOf(clip);
        for (var i = 0; i < places.Length; i++)
        {
            ref var slot = ref _slots[places[i]];
            var value = clip.Tracks[i].Sample(time);
            // Two quaternions that are each other's negative are the same rotation.
            if (slot.Channel.IsRotation && Vector4.Dot(slot.Sum, value) < 0f) value = -value;
            slot.Sum += value * share;
            slot.Share += share;
        }
    }

    /// <summary>Lays the layer over those before it.</summary>
    public void EndLayer(float weight)
    {
        for (var i = 0; i < _slots.Length; i++)
        {
            ref var slot = ref _slots[i];
            if (slot.Share <= 0f) continue;
            var value = slot.Share == 1f ? slot.Sum : slot.Sum / slot.Share;
            if (weight > 0f) Cover(ref slot, value, weight * slot.Share);
            (slot.Sum, slot.Share) = (Vector4.Zero, 0f);
        }
    }

    /// <summary>Keeps the present layer as it is, to fade from it later.</summary>
    public void Freeze(ref (Vector4 Sum, float Share)[]? into)
    {
        into ??= new (Vector4, float)[_slots.Length];
        for (var i = 0; i < _slots.Length; i++)
        {
            into[i] = (_slots[i].Sum, _slots[i].Share);
            (_slots[i].Sum, _slots[i].Share) = (Vector4.Zero, 0f);
        }
    }

    /// <summary>Takes what was frozen into the present layer.</summary>
    public void Add((Vector4 Sum, float Share)[] frozen, float share)
    {
        for (var i = 0; i < _slots.Length; i++)
        {
            _slots[i].Sum += frozen[i].Sum * share;
            _slots[i].Share += frozen[i].Share * share;
        }
    }

    public void Write()
    {
        var wrote = false;
        for (var i = 0; i < _slots.Length; i++)
        {
            ref var slot = ref _slots[i];
            if (slot.IsSet) wrote |= Write(slot, slot.Value);
            else if (slot.WasSet && slot.HasRest) wrote |= Write(slot, slot.Rest);
            (slot.WasSet, slot.IsSet) = (slot.IsSet, false);
        }
        if (wrote) Tell();
    }

    /// <summary>Puts everything back to what it was before the first clip.</summary>
    public void WriteRest()
    {
        foreach (ref var slot in _slots.AsSpan())
        {
            if (slot.HasRest) Write(slot, slot.Rest);
            slot.WasSet = false;
        }
        Tell();
    }

    private static void Cover(ref Slot slot, Vector4 value, float share)
    {
        if (!slot.IsSet && slot.HasRest) slot.Value = slot.Rest;
        var isFirst = !slot.IsSet && !slot.HasRest;
        slot.IsSet = true;
        if (isFirst || share >= 1f) slot.Value = value;
        else if (slot.Channel.IsRotation && Vector4.Dot(slot.Value, value) < 0f) slot.Value = Vector4.Lerp(-slot.Value, value, share);
        else slot.Value = Vector4.Lerp(slot.Value, value, share);
        if (slot.Channel.IsRotation) slot.Value = Vector4.Normalize(slot.Value);
    }

    private static bool Write(in Slot slot, in Vector4 value)
    {
        if (slot.Target is not { IsDestroyed: false } target) return false;
        try
        {
            slot.Channel.Write(target, value);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"animation of {target}");
        }
        return true;
    }

    private void Tell()
    {
        foreach (var component in _told) AnimationStep.Tell(component);
    }
}
