/*
 * Builds the JSON text of an object by walking its stored fields in order: WriteMembers writes an
 * object, WriteValue chooses by the field's shape, and nested objects lead back to WriteMembers.
 * The text grows in a buffer that each thread keeps between calls. A writer serves one call, as
 * its depth count belongs to that walk. The forms chosen here must stay ones that ObjectJsonReader
 * takes.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Brenko.Engine;

internal sealed class ObjectJsonWriter(ObjectJson.Links links)
{
    /// <summary>
    /// Counts objects within objects, not lists. A cycle would otherwise recurse until the stack
    /// overflows, which no catch can stop; here the 61st level throws.
    /// </summary>
    private const int DeepestNesting = 60;

    [ThreadStatic] private static StringBuilder? _reused;

    private readonly StringBuilder _text = new();
    private int _depth;

    private ObjectJsonWriter(ObjectJson.Links links, StringBuilder text) : this(links) => _text = text;

    public static string Write(object? o, ObjectJson.Links links)
    {
        if (o is null) return "null";
        // A hook that runs while we write may write something itself: it finds no buffer and makes its own.
        var text = _reused ?? new StringBuilder(1024);
        _reused = null;
        try
        {
            new ObjectJsonWriter(links, text).WriteMembers(o, typeName: null);
            return text.ToString();
        }
        finally
        {
            // Cleared after a failure too, so that no half-written text gets into the next one.
            _reused = text.Clear();
        }
    }

    private void WriteMembers(object o, string? typeName)
    {
        if (++_depth > DeepestNesting) throw new InvalidOperationException($"{o.GetType()} is stored inside itself.");
        (o as IStoredCallbacks)?.OnBeforeSerialize();
        _text.Append('{');
        // When a type has been written, even the first field needs a comma before it.
        var isFirst = typeName is null;
        if (typeName is not null)
        {
            _text.Append("\"type\":");
            WriteText(typeName);
        }
        foreach (var field in StoredField.Of(o.GetType()))
        {
            if (field.Shape.Is == StoredShape.Kind.None) continue;
            if (!isFirst) _text.Append(',');
            isFirst = false;
            WriteText(field.Name);
            _text.Append(':');
            WriteValue(field.Field.GetValue(o), field.Shape);
        }
        _text.Append('}');
        _depth--;
    }

    private void WriteValue(object? value, StoredShape shape)
    {
        // Lists come before the null test, so that a missing one is written as [] and not as null.
        if (shape.Is == StoredShape.Kind.List) WriteList((IList?)value, shape.Element!);
        else if (value is null) _text.Append("null");
        else
            switch (shape.Is)
            {
                case StoredShape.Kind.Truth: _text.Append((bool)value ? "true" : "false"); break;
                case StoredShape.Kind.Number: WriteNumber(value); break;
                case StoredShape.Kind.Text: WriteText((string)value); break;
                case StoredShape.Kind.Link: WriteLink((EngineObject)value); break;
                // A structure arrives in a box, so what its hook changes goes into the text but
                // not into the owner.
                case StoredShape.Kind.Members: WriteMembers(value, typeName: null); break;
                // The declared type may be a base, so the text names the actual one for ReadNamed
                // to make.
                case StoredShape.Kind.Named:
                    WriteMembers(value, StoredTypes.NameOf(value.GetType()) ?? throw new InvalidOperationException(
                        $"{value.GetType()} has no name for files, and {shape.Type} may be several."));
                    break;
            }
    }

    private void WriteList(IList? list, StoredShape element)
    {
        _text.Append('[');
        for (var i = 0; i < (list?.Count ?? 0); i++)
        {
            if (i > 0) _text.Append(',');
            WriteValue(list![i], element);
        }
        _text.Append(']');
    }

    private void WriteNumber(object value)
    {
        switch (value)
        {
            // JSON has no number for these, so they are written as texts.
            case float f when !float.IsFinite(f): WriteText(f.ToString(CultureInfo.InvariantCulture)); break;
            case double d when !double.IsFinite(d): WriteText(d.ToString(CultureInfo.InvariantCulture)); break;
            // The default case would write an enumeration by its name and a char as itself. This
            // case and the next give numbers, 65 for 'A'.
            case Enum e: _text.Append(e.ToString("D")); break;
            case char c: _text.Append((int)c); break;
            default: _text.Append(((IFormattable)value).ToString(null, CultureInfo.InvariantCulture)); break;
        }
    }

    private void WriteLink(EngineObject target)
    {
        // A live link goes by id even where there is a GUID. Remember registers the object, so
        // that Find can lead back to it.
        if (links == ObjectJson.Links.Live) _text.Append("{\"id\":").Append(LiveLinks.Remember(target)).Append('}');
        else if (AssetOf(target) is { Length: > 0 } guid) _text.Append("{\"guid\":\"").Append(guid).Append("\"}");
        else _text.Append("null");
    }

    // A component goes by the template that carries it.
    private static string AssetOf(EngineObject target) => target is Component c ? c.SceneObject.Guid : target.Guid;

    private void WriteText(string text)
    {
        _text.Append('"');
        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            switch (c)
            {
                case '"': _text.Append("\\\""); break;
                case '\\': _text.Append(@"\\"); break;
                case '\n': _text.Append("\\n"); break;
                case '\r': _text.Append("\\r"); break;
                case '\t': _text.Append("\\t"); break;
                default:
                    if (c < ' ') _text.Append($"\\u{(int)c:x4}");
                    else if (IsHalfCharacter(text, i)) _text.Append('\ufffd');
                    else _text.Append(c);
                    break;
            }
        }
        _text.Append('"');
    }

    // Half of a surrogate pair, such as a cut emoji, is no text that a file can hold.
    private static bool IsHalfCharacter(string text, int at) =>
        char.IsHighSurrogate(text[at]) ? at + 1 == text.Length || !char.IsLowSurrogate(text[at + 1])
        : char.IsLowSurrogate(text[at]) && (at == 0 || !char.IsHighSurrogate(text[at - 1]));
}
