namespace Brenko.Engine;

/// <summary>Sounds that are turned up and down together, within a larger group.</summary>
[StoredType("AudioMixerGroup")]
public sealed class AudioMixerGroup : DataAsset
{
    private const float Silence = -80f;

    public AudioMixerGroup? parent;

    /// <summary>The names of the values that turn it. Several add up.</summary>
    public string[] volumes = [];

    private readonly Dictionary<string, float> _decibels = [];
    private float _ownGain = 1f;

    /// <summary>The factor of this group and all that it lies in.</summary>
    public float Gain => Volatile.Read(ref _ownGain) * (parent?.Gain ?? 1f);

    internal bool TrySet(string volume, float decibels)
    {
        if (!volumes.Contains(volume)) return false;
        _decibels[volume] = decibels;
        var sum = 0f;
        foreach (var value in _decibels.Values) sum += value;
        Volatile.Write(ref _ownGain, sum > Silence ? MathF.Pow(10f, sum / 20f) : 0f);
        return true;
    }

    internal bool TryGet(string volume, out float decibels)
    {
        decibels = _decibels.GetValueOrDefault(volume);
        return volumes.Contains(volume);
    }
}
