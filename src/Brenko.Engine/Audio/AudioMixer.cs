namespace Brenko.Engine;

/// <summary>All groups of sounds, turned up and down by named values in decibels.</summary>
[StoredType("AudioMixer")]
public sealed class AudioMixer : DataAsset
{
    /// <summary>One whose file is missing is null.</summary>
    public AudioMixerGroup?[] groups = [];

    /// <summary>False when no group has a value of that name. What was set is read back exactly.</summary>
    public bool SetFloat(string name, float decibels)
    {
        var isKnown = false;
        foreach (var group in groups) isKnown |= group.Alive()?.TrySet(name, decibels) ?? false;
        return isKnown;
    }

    public bool GetFloat(string name, out float decibels)
    {
        foreach (var group in groups)
            if (group.Alive() is { } found && found.TryGet(name, out decibels)) return true;
        decibels = 0f;
        return false;
    }
}
