/*
 * Turns JSON back into stored members, in two steps. ReadMembers walks the target's fields and
 * hands each member it finds to ReadValue, which chooses by the field's shape and comes back to
 * ReadMembers for nested objects. Values for objects that existed before are noted in _changes,
 * while new objects are filled on the spot. Overwrite applies the notes once the walk has ended
 * without an exception, then calls the hooks gathered in _toTell. A reader serves one text, since
 * both lists belong to that walk.
 */
using System.Collections;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Brenko.Engine;

/// <summary>
/// Reads the whole text first and notes what to change in objects that exist; only when all of it fits is anything
/// changed. What is made new on the way is filled at once, because nobody sees it yet.
/// </summary>
internal sealed class ObjectJsonReader(ObjectJson.Links links, List<string>? misfits = null)
{
    /// <summary>
    /// Writes held back for objects that others can see. If reading throws, the list is dropped
    /// with the reader and those fields keep their values.
    /// </summary>
    private readonly List<(object Target, StoredField Field, object? Value)> _changes = [];
    /// <summary>
    /// An object joins after its members are read, so inner objects are told before the one that
    /// holds them.
    /// </summary>
    private readonly List<IStoredCallbacks> _toTell = [];

    public static void Overwrite(string? json, object target, ObjectJson.Links links, List<string>? misfits)
    {
        if (string.IsNullOrEmpty(json)) return;
        JsonDocument document;
        try
        {
            document = JsonDocument.Parse(json);
        }
        catch (JsonException e)
        {
            throw new FormatException(e.Message, e);
        }
        // The elements read from memory that the document owns, so the whole walk must end before
        // it is disposed.
        using (document) Overwrite(document.RootElement, target, links, misfits);
    }

    public static void Overwrite(JsonElement json, object target, ObjectJson.Links links, List<string>? misfits = null)
    {
        var reader = new ObjectJsonReader(links, misfits);
        try
        {
            reader.ReadMembers(json, target, isNew: false, isBox: false);
        }
        catch (InvalidOperationException e)
        {
            // That is how the parser tells of texts with half characters.
            throw new FormatException(e.Message, e);
        }
        // The noted fields are all set before the first of the gathered hooks runs, so a hook may
        // look at other objects of the same text and finds them filled.
        foreach (var (owner, field, value) in reader._changes) field.Field.SetValue(owner, value);
        foreach (var told in reader._toTell) told.OnAfterDeserialize();
    }

    /// <param name="isNew">Nobody else sees the object yet.</param>
    /// <param name="isBox">The copy of a structure, which its owner gets as a whole.</param>
    private void ReadMembers(JsonElement json, object target, bool isNew, bool isBox)
    {
        Expect(json, JsonValueKind.Object, target.GetType());
        // The loop goes by fields and not by the text: a member that no field asks for is ignored,
        // and a field that the text lacks keeps its value.
        foreach (var field in StoredField.Of(target.GetType()))
        {
            if (field.Shape.Is == StoredShape.Kind.None || !TryGetMember(json, field, out var member)) continue;
            var current = field.Field.GetValue(target);
            var value = ReadValue(member, field.Shape, current, isNew);
            // A class read in place comes back as the same reference and needs no note, as its own
            // members are noted already. A value type comes back in another box, so comparing
            // references would say nothing, and it is noted in any case.
            if (isNew || isBox) field.Field.SetValue(target, value);
            else if (field.Type.IsValueType || !ReferenceEquals(value, current)) _changes.Add((target, field, value));
        }
        // A structure is told at once: its owner copies the value out of the box, so what a later
        // hook altered there would be lost.
        if (isBox) (target as IStoredCallbacks)?.OnAfterDeserialize();
        else if (target is IStoredCallbacks told) _toTell.Add(told);
    }

    private static bool TryGetMember(JsonElement json, StoredField field, out JsonElement member) =>
        json.TryGetMember(field.Name, out member) ||
        (field.FormerName is not null && json.TryGetMember(field.FormerName, out member));

    private object? ReadValue(JsonElement json, StoredShape shape, object? current, bool isNew)
    {
        // A list entry has no current value, so a null that cannot stay null becomes an empty
        // text, an empty list or a fresh value there, such as 0 for an int.
        if (json.ValueKind == JsonValueKind.Null) return shape.CanBeNull ? null : WithoutNull(shape, current);
        switch (shape.Is)
        {
            case StoredShape.Kind.Truth:
                return json.ValueKind is JsonValueKind.True or JsonValueKind.False ? json.GetBoolean() : throw Misfit(json, shape.Type);
            case StoredShape.Kind.Number: return ReadNumber(json, shape.Type);
            case StoredShape.Kind.Text: return Expect(json, JsonValueKind.String, shape.Type).GetString();
            case StoredShape.Kind.List: return ReadList(Expect(json, JsonValueKind.Array, shape.Type), shape);
            case StoredShape.Kind.Link: return ReadLink(Expect(json, JsonValueKind.Object, shape.Type), shape.Type);
            case StoredShape.Kind.Named: return ReadNamed(Expect(json, JsonValueKind.Object, shape.Type), shape, current, isNew);
            default: return ReadObject(json, shape.Type, current, isNew);
        }
    }

    /// <summary>Where a member cannot be null, a null in the text changes nothing.</summary>
    private static object? WithoutNull(StoredShape shape, object? current) => current ?? shape.Is switch
    {
        StoredShape.Kind.Text => "",
        StoredShape.Kind.Link or StoredShape.Kind.Named => null,
        StoredShape.Kind.List => MakeList(shape, 0),
        _ => New(shape.Type),
    };

    private object ReadObject(JsonElement json, Type type, object? current, bool isNew)
    {
        if (type.IsValueType)
        {
            var box = current is null ? New(type) : RuntimeHelpers.GetObjectValue(current);
            // isNew is passed on as it came, not as true: the box is ours, but a class inside it
            // may be an object that others hold, whose changes must wait.
            ReadMembers(json, box, isNew, isBox: true);
            return box;
        }
        var target = current ?? New(type);
        ReadMembers(json, target, isNew || current is null, isBox: false);
        return target;
    }

    private object ReadNamed(JsonElement json, StoredShape shape, object? current, bool isNew)
    {
        if (!json.TryGetMember("type", out var name) || name.ValueKind != JsonValueKind.String)
            throw new FormatException($"A {shape.Type} needs a \"type\".");
        if (!StoredTypes.TryFind(name.GetString()!, out var type) || !shape.Type.IsAssignableFrom(type))
            throw new FormatException($"'{name.GetString()}' names no {shape.Type}.");
        // Only an object of exactly the named type is kept and written over. Otherwise a new one
        // takes its place, and members missing from the text have what its constructor gave them.
        return ReadObject(json, type, current?.GetType() == type ? current : null, isNew);
    }

    private IList ReadList(JsonElement json, StoredShape shape)
    {
        var count = json.GetArrayLength();
        var list = MakeList(shape, count);
        var i = 0;
        foreach (var item in json.EnumerateArray())
        {
            // An array has a slot for each entry, so a misfit there fails the array as a whole. A
            // List can go on without the entry and ends up shorter.
            if (list.IsFixedSize) list[i++] = ReadValue(item, shape.Element!, current: null, isNew: true);
            else if (TryReadEntry(item, shape.Element!, out var value)) list.Add(value);
        }
        return list;
    }

    private bool TryReadEntry(JsonElement json, StoredShape shape, out object? value)
    {
        try
        {
            // With isNew true nothing below here enters _changes, so an entry that fails halfway
            // leaves no writes behind.
            value = ReadValue(json, shape, current: null, isNew: true);
            return true;
        }
        catch (FormatException e) when (misfits is not null)
        {
            misfits.Add(json.GetRawText());
            Log.Warning($"An entry is left out: {e.Message}");
            value = null;
            return false;
        }
    }

    private static IList MakeList(StoredShape shape, int count) => shape.Type.IsArray
        ? Array.CreateInstance(shape.Type.GetElementType()!, count)
        : (IList)Activator.CreateInstance(shape.Type, count)!;

    private EngineObject? ReadLink(JsonElement json, Type type)
    {
        if (json.TryGetMember("guid", out var guid) && guid.ValueKind == JsonValueKind.String)
            return ContentStore.Load(guid.GetString()!, type);
        if (links != ObjectJson.Links.Live || !json.TryGetMember("id", out var id) || !id.TryGetInt32(out var number))
            return null;
        // An id whose object is gone, or is of another type, gives null instead of failing the
        // text.
        return LiveLinks.Find(number) is { } found && type.IsInstanceOfType(found) ? found : null;
    }

    private static object ReadNumber(JsonElement json, Type type)
    {
        if (type.IsEnum) return ReadEnum(json, type);
        if (type == typeof(float) || type == typeof(double)) return ReadFraction(json, type);
        // A number out of the type's range matches no case and leaves the switch for the throw:
        // 300 for a byte makes TryGetByte return false.
        if (json.ValueKind == JsonValueKind.Number)
            switch (Type.GetTypeCode(type))
            {
                case TypeCode.SByte when json.TryGetSByte(out var v): return v;
                case TypeCode.Byte when json.TryGetByte(out var v): return v;
                case TypeCode.Int16 when json.TryGetInt16(out var v): return v;
                case TypeCode.UInt16 when json.TryGetUInt16(out var v): return v;
                case TypeCode.Int32 when json.TryGetInt32(out var v): return v;
                case TypeCode.UInt32 when json.TryGetUInt32(out var v): return v;
                case TypeCode.Int64 when json.TryGetInt64(out var v): return v;
                case TypeCode.UInt64 when json.TryGetUInt64(out var v): return v;
                case TypeCode.Char when json.TryGetUInt16(out var v): return (char)v;
            }
        throw Misfit(json, type);
    }

    /// <summary>Written as a number. What people write may use the names.</summary>
    private static object ReadEnum(JsonElement json, Type type)
    {
        if (json.ValueKind != JsonValueKind.String) return Enum.ToObject(type, ReadNumber(json, type.GetEnumUnderlyingType()));
        return Enum.TryParse(type, json.GetString(), out var named) ? named : throw Misfit(json, type);
    }

    private static object ReadFraction(JsonElement json, Type type)
    {
        var isText = json.ValueKind == JsonValueKind.String;
        if (!isText && json.ValueKind != JsonValueKind.Number) throw Misfit(json, type);
        var text = isText ? json.GetString()! : json.GetRawText();
        if (!double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var wide)) throw Misfit(json, type);
        // A text may stand only for what JSON has no number for. "NaN" is a text and not finite,
        // so it passes; "1.5" as a text is refused, and so is the number 1e999, which overflows to
        // infinity.
        if (type == typeof(double)) return double.IsFinite(wide) != isText ? wide : throw Misfit(json, type);
        // Parsed anew from the text, since going through double would round twice. 1e39 is finite
        // as a double but infinite as a float, and is refused.
        var narrow = float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
        return float.IsFinite(narrow) != isText ? narrow : throw Misfit(json, type);
    }

    private static object New(Type type) =>
        Activator.CreateInstance(type, nonPublic: true) ?? throw new InvalidOperationException($"{type} cannot be made.");

    private static JsonElement Expect(JsonElement json, JsonValueKind kind, Type type) =>
        json.ValueKind == kind ? json : throw Misfit(json, type);

    private static FormatException Misfit(JsonElement json, Type type) =>
        new($"A {type.Name} cannot be read from {json.ValueKind} {Shorten(json.GetRawText())}");

    private static string Shorten(string text) => text.Length <= 40 ? text : text[..40] + "...";
}
