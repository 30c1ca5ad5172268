/*
 * Keeps the numbers in one backing list that is also the object handed out as Value, and stores
 * them as Base64 of four bytes each. Reads first let the base class parse the text again if it was
 * replaced; inserts change the list in place and then call SetNewValue, which formats it, writes
 * the text and raises the change event. Lookups are binary searches, so the list has to stay
 * ascending.
 */
using System.Buffers.Binary;
using System.Buffers.Text;
using System.Text;

namespace Zelk.Services;

/// <summary>
/// A list of distinct numbers in ascending order in one stored text, with a quick answer to what is in it.
/// </summary>
public sealed class StringValueIntListWrapper : StringComplexWrapper<IReadOnlyList<int>>
{
    /// <summary>
    /// Insert keeps the order ascending; Parse and Format take the numbers in the order they come,
    /// so what is assigned must already be sorted.
    /// </summary>
    private readonly List<int> _backingList = [];
    private int _changeCount = 1;

    /// <summary>Moves with every change.</summary>
    public int ChangeCount
    {
        get
        {
            // Without this a replaced text would not move the count until somebody read the list.
            UpdateValueFromSave();
            return _changeCount;
        }
    }

    public int Count => Value?.Count ?? 0;

    public bool Contains(int value)
    {
        UpdateValueFromSave();
        return _backingList.BinarySearch(value) >= 0;
    }

    public bool ContainsAny(IReadOnlyList<int> values)
    {
        for (var i = 0; i < values.Count; i++)
            if (Contains(values[i])) return true;
        return false;
    }

    /// <returns>False when it was in the list.</returns>
    public bool InsertInOrder(int value)
    {
        UpdateValueFromSave();
        if (!Insert(value)) return false;
        SetNewValue(_backingList);
        return true;
    }

    /// <param name="removeAnyNotInList">When there are some: all other numbers go.</param>
    /// <returns>Whether the list has changed.</returns>
    public bool InsertInOrder(IReadOnlyList<int> values, HashSet<int>? removeAnyNotInList)
    {
        UpdateValueFromSave();
        var wasEmpty = _backingList.Count == 0;
        var isChanged = false;
        // The |= evaluates Insert for each number, even after one has changed the list.
        for (var i = 0; i < values.Count; i++) isChanged |= Insert(values[i]);
        // A single number put into an empty list skips the removal. Otherwise [2, 5] with 7
        // inserted and {5, 7} to keep becomes [5, 7].
        if (removeAnyNotInList is { Count: > 0 } && !(wasEmpty && values.Count == 1))
            isChanged |= _backingList.RemoveAll(known => !removeAnyNotInList.Contains(known)) > 0;
        if (isChanged) SetNewValue(_backingList);
        return isChanged;
    }

    /// <summary>As far as the text can be read.</summary>
    protected override IReadOnlyList<int> Parse(string? text)
    {
        _changeCount++;
        _backingList.Clear();
        if (text.IsNullOrEmpty()) return _backingList;
        var bytes = new byte[Encoding.UTF8.GetMaxByteCount(text.Length)];
        // The status is ignored: what was decoded before an unreadable place still counts.
        Base64.DecodeFromUtf8(Encoding.UTF8.GetBytes(text), bytes, out _, out var decoded);
        // One to three bytes left at the end are dropped, so 10 bytes give two numbers.
        for (var at = 0; at + sizeof(int) <= decoded; at += sizeof(int))
            _backingList.Add(BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(at)));
        return _backingList;
    }

    protected override string Format(IReadOnlyList<int>? value)
    {
        // The inserts pass the backing list itself, and clearing it here would lose its numbers
        // before they were copied.
        if (!ReferenceEquals(value, _backingList))
        {
            _backingList.Clear();
            _backingList.AddRange(value ?? []);
        }
        _changeCount++;
        var bytes = new byte[_backingList.Count * sizeof(int)];
        for (var i = 0; i < _backingList.Count; i++)
            BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(i * sizeof(int)), _backingList[i]);
        return Convert.ToBase64String(bytes);
    }

    private bool Insert(int value)
    {
        var index = _backingList.BinarySearch(value);
        if (index >= 0) return false;
        // A failed search returns the complement of the place to insert: 4 in [2, 5] gives -2, and
        // ~-2 is 1.
        _backingList.Insert(~index, value);
        return true;
    }
}
