/*
 * Adds its signal receiver to the PlayableLookup of its name on enable and takes it out on
 * disable; the table of names is static and separate from the one for animators.
 */
namespace Zelk.UI;

/// <summary>Lets timelines of other trees of objects send signals to this one, by name.</summary>
public sealed class NamedSignalReceiverLookup : Behaviour
{
    private static readonly Dictionary<string, PlayableLookup> s_Lookups = [];

    public string? lookupName;
    public SignalReceiver? signalReceiver;

    [NotStored] private PlayableLookup? _lookup;

    static NamedSignalReceiverLookup() => StaticState.OnReset(s_Lookups.Clear);

    public static PlayableLookup? GetLookup(string? lookupName) => PlayableLookup.Find(s_Lookups, lookupName);

    protected override void OnEnable()
    {
        // Without a receiver no lookup is fetched, and with _lookup null both Add and Remove are
        // skipped.
        _lookup = signalReceiver is null ? null : GetLookup(lookupName);
        _lookup?.Add(signalReceiver!);
    }

    protected override void OnDisable()
    {
        _lookup?.Remove(signalReceiver!);
        _lookup = null;
    }
}
