using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Brenko.Utility;

/// <summary>
/// A dictionary that can be stored: it is kept as a list of entries in the order in which they came, and the maps that
/// answer every question are made from that list when it was loaded or copied.
/// </summary>
public sealed class GenericDictionary<TKey, TValue> : IDictionary<TKey, TValue> where TKey : notnull
{
    [Stored] private List<KeyValuePair> list = [];

    private readonly Dictionary<TKey, int> _indexByKey = [];
    private readonly Dictionary<TKey, TValue> _dict = [];
    private List<KeyValuePair>? _mapped;
    private bool _keyCollision;

    /// <summary>Whether loaded entries repeated a key or had none. Such entries stay in the list.</summary>
    public bool KeyCollision
    {
        get
        {
            EnsureMapped();
            return _keyCollision;
        }
    }

    public bool IsReadOnly { get; set; }

    public int Count => Map.Count;

    public ICollection<TKey> Keys => Map.Keys;

    public ICollection<TValue> Values => Map.Values;

    public TValue this[TKey key]
    {
        get => Map[key];
        set
        {
            Map[key] = value;
            if (_indexByKey.TryGetValue(key, out var index)) list[index] = new KeyValuePair(key, value);
            else Append(key, value);
        }
    }

    private Dictionary<TKey, TValue> Map
    {
        get
        {
            EnsureMapped();
            return _dict;
        }
    }

    public bool ContainsKey(TKey key) => Map.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => Map.TryGetValue(key, out value);

    public void Add(TKey key, TValue value)
    {
        Map.Add(key, value);
        Append(key, value);
    }

    public bool Remove(TKey key)
    {
        if (!Map.Remove(key)) return false;

        _indexByKey.Remove(key, out var index);
        list.RemoveAt(index);
        UpdateIndexes(index);
        return true;
    }

    public void Clear()
    {
        Map.Clear();
        list.Clear();
        _indexByKey.Clear();
    }

    public void Add(KeyValuePair<TKey, TValue> pair) => Add(pair.Key, pair.Value);

    public bool Contains(KeyValuePair<TKey, TValue> pair) =>
        TryGetValue(pair.Key, out var value) && EqualityComparer<TValue>.Default.Equals(value, pair.Value);

    public bool Remove(KeyValuePair<TKey, TValue> pair) => Contains(pair) && Remove(pair.Key);

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex)
    {
        if (array == null) throw new ArgumentException("The array cannot be null.");
        if (arrayIndex < 0)
            throw new ArgumentOutOfRangeException(null, "The starting array index cannot be negative.");
        if (array.Length - arrayIndex < Count)
            throw new ArgumentException("The destination array has fewer elements than the collection.");

        foreach (var pair in _dict) array[arrayIndex++] = pair;
    }

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => Map.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Makes the maps anew. Call it after the entries were loaded into a dictionary that was in use.</summary>
    public void OnAfterLoad()
    {
        _mapped = list;
        _dict.Clear();
        _indexByKey.Clear();
        _keyCollision = false;
        for (var i = 0; i < list.Count; i++)
        {
            var entry = list[i];
            if (entry.Key is null || !_dict.TryAdd(entry.Key, entry.Value)) _keyCollision = true;
            else _indexByKey.Add(entry.Key, i);
        }
    }

    private void EnsureMapped()
    {
        // Loading and copying put another list in place.
        if (!ReferenceEquals(_mapped, list)) OnAfterLoad();
    }

    private void Append(TKey key, TValue value)
    {
        list.Add(new KeyValuePair(key, value));
        _indexByKey.Add(key, list.Count - 1);
    }

    private void UpdateIndexes(int removedIndex)
    {
        for (var i = removedIndex; i < list.Count; i++)
        {
            // An entry that collided has no record, or shares the one of another entry.
            var key = list[i].Key;
            if (key is not null && _indexByKey.TryGetValue(key, out var index) && index == i + 1) _indexByKey[key] = i;
        }
    }

    /// <summary>One stored entry.</summary>
    public struct KeyValuePair(TKey key, TValue value)
    {
        public TKey Key = key;
        public TValue Value = value;
    }
}
