using System.Text.Json;

namespace Zelk.Framework;

/// <summary>
/// A later version of the game may keep more in its files, and larger values. What this one does not understand stays as
/// it is; a value only until this version sets its own.
/// </summary>
public abstract partial class BaseSaveDataFile
{
    private List<Misfit> _misfits = [];

    /// <summary>Names and values as they stand in the file: a name may be one that no text can hold.</summary>
    private List<KeyValuePair<string, string>> _unknownMembers = [];

    /// <param name="Member">The member of the file whose list it stands in.</param>
    /// <param name="ListStart">How that list begins in the file.</param>
    private readonly record struct Misfit(StoredField Member, string ListStart, string Key, string Text);

    /// <summary>All that the file holds, as text.</summary>
    protected string ToText()
    {
        ForgetReplacedMisfits();
        return Compose();
    }

    /// <summary>
    /// The same for a job: a save of years is long, and play goes on meanwhile. It says what the values are now, whatever becomes of
    /// them.
    /// </summary>
    private Func<string> PrepareText()
    {
        ForgetReplacedMisfits();
        var copy = (BaseSaveDataFile)MemberwiseClone();
        (copy._misfits, copy._unknownMembers) = ([.. _misfits], [.. _unknownMembers]);
        if (copy.TryCopyValues()) return copy.Compose;
        var text = Compose();
        return () => text;
    }

    /// <summary>Parts the values from those of the file of which this is a copy; false for assets, which only the main thread may ask.</summary>
    protected virtual bool TryCopyValues() => false;

    private void ForgetReplacedMisfits() =>
        _misfits.RemoveAll(misfit => misfit.Member.Field.GetValue(this) is IDataValueContainer container && container.HasSetValue(misfit.Key));

    private string Compose()
    {
        var text = ObjectJson.ToJson(this);
        for (var i = _misfits.Count - 1; i >= 0; i--) text = InsertFirst(text, _misfits[i]);
        return text[..^1] + string.Concat(_unknownMembers.Select(static member => $",\"{member.Key}\":{member.Value}")) + "}";
    }

    /// <summary>Takes over what a later version has written into the other save.</summary>
    protected void MergeUnknown(BaseSaveDataFile other, bool preferOther)
    {
        var before = (_unknownMembers.Count, _misfits.Count);
        foreach (var member in other._unknownMembers)
        {
            var at = _unknownMembers.FindIndex(known => known.Key == member.Key);
            if (at < 0) _unknownMembers.Add(member);
            else if (preferOther && _unknownMembers[at].Value != member.Value) (_unknownMembers[at], before) = (member, default);
        }
        foreach (var misfit in other._misfits)
        {
            if (_misfits.Exists(known => known.Member == misfit.Member && known.Key == misfit.Key)) continue;
            _misfits.Add(misfit);
            if (preferOther) (misfit.Member.Field.GetValue(this) as IDataValueContainer)?.ResetValue(misfit.Key);
        }
        if (before != (_unknownMembers.Count, _misfits.Count)) MarkDirty();
    }

    /// <summary>Of two values with the same key the first one counts, for a later version too.</summary>
    private static string InsertFirst(string text, Misfit misfit)
    {
        var start = text.IndexOf(misfit.ListStart, StringComparison.Ordinal);
        // Only a later version has that list.
        if (start < 0) return text;
        var at = start + misfit.ListStart.Length;
        return text.Insert(at, text[at] == ']' ? misfit.Text : misfit.Text + ",");
    }

    private void FindUnknown(string json, List<string> misfits)
    {
        _misfits.Clear();
        _unknownMembers.Clear();
        if (json == "") return;
        using var document = JsonDocument.Parse(json);
        var known = StoredField.Of(GetType());
        foreach (var member in document.RootElement.EnumerateObject())
        {
            var field = Array.Find(known, field => member.IsCalled(field.Name) || member.IsCalled(field.FormerName));
            if (field == null) _unknownMembers.Add(new(member.GetRawName(), member.Value.GetRawText()));
            else if (misfits.Count > 0) FindMisfits(field, $"\"{field.Name}\":", member.Value, misfits);
        }
    }

    /// <summary>The list may be the member itself, or stand in a container.</summary>
    private void FindMisfits(StoredField field, string start, JsonElement value, List<string> misfits)
    {
        if (value.ValueKind == JsonValueKind.Object)
            foreach (var list in value.EnumerateObject()) FindMisfits(field, $"{start}{{\"{list.GetRawName()}\":", list.Value, misfits);
        if (value.ValueKind != JsonValueKind.Array) return;
        foreach (var entry in value.EnumerateArray())
            if (misfits.Contains(entry.GetRawText()))
                _misfits.Add(new Misfit(field, start + "[", KeyOf(entry), entry.GetRawText()));
    }

    private static string KeyOf(JsonElement entry) =>
        entry.ValueKind == JsonValueKind.Object && entry.TryGetMember("key", out var key) && key.ValueKind == JsonValueKind.String
            ? key.GetString()! : "";
}
