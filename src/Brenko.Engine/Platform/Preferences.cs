/*
 * Keeps named values as text in memory and mirrors them in a JSON file in the data folder. The
 * first lookup or change reads the file, and later lookups are answered from memory. A change sets
 * a flag and a moment, and a step in the frame loop calls Save once that moment has come. If the
 * file exists but cannot be opened, _isHeld is set, and Save must first read and merge it before
 * it may write.
 */
using System.Globalization;
using System.Text.Json;

namespace Brenko.Engine;

/// <summary>
/// Small values by name that the program keeps between runs. A change is written at the end of its frame at the latest
/// after a second, and when the program ends.
/// </summary>
public static class Preferences
{
    private const double LongestWait = 1.0;

    private static readonly SortedDictionary<string, string> Values = new(StringComparer.Ordinal);
    private static bool _isRead, _isHeld, _isChanged, _isStepping, _hasReportedFailure;
    /// <summary>
    /// A moment on the unscaled clock; it counts only while _isChanged is set.
    /// </summary>
    private static double _writeAt;

    static Preferences() => StaticState.OnReset(static () =>
    {
        Values.Clear();
        _isRead = _isHeld = _isChanged = _isStepping = _hasReportedFailure = false;
    });

    private static string File => Path.Combine(Paths.Data, "preferences.json");

    public static bool Has(string name) => Find(name) is not null;

    public static string GetString(string name, string fallback = "") => Find(name) ?? fallback;

    /// <summary>
    /// A missing name and a text that is no whole number both give the fallback.
    /// </summary>
    public static int GetInt(string name, int fallback = 0) =>
        int.TryParse(Find(name), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public static float GetFloat(string name, float fallback = 0f) =>
        float.TryParse(Find(name), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public static void Set(string name, int value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// 12.5 is written with a point whatever the system's language, and GetFloat reads it the same
    /// way.
    /// </summary>
    public static void Set(string name, float value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string name, string value)
    {
        if (Find(name) == value) return;
        Values[name] = value;
        MarkChanged();
    }

    public static void Delete(string name)
    {
        Read();
        if (Values.Remove(name)) MarkChanged();
    }

    public static void DeleteAll()
    {
        // Without this, the first lookup afterwards would bring the file's old values back.
        Read();
        Values.Clear();
        MarkChanged();
    }

    /// <summary>Writes what has changed now. What cannot be written is tried again a little later.</summary>
    /// <param name="isLast">There is no later: whoever holds the file is waited for.</param>
    public static void Save(bool isLast = false)
    {
        if (!_isChanged) return;
        try
        {
            if (_isHeld) ReadFile(isLast ? SafeFile.ReadPatience : default);
            // Thrown for the catch below, which puts the write off by a second. _isChanged stays
            // set, so the frame step tries again.
            if (_isHeld && !isLast) throw new IOException("What it holds is not read yet.");
            if (_isHeld) SetAside();
            SafeFile.Write(File, JsonSerializer.Serialize(Values), patience: isLast ? SafeFile.WritePatience : default);
            _isChanged = _hasReportedFailure = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _writeAt = Clock.UnscaledNow + LongestWait;
            // Logged once for a row of failures; the next write that succeeds clears the flag.
            if (!_hasReportedFailure) Log.Exception(e, "saving the preferences");
            _hasReportedFailure = true;
        }
    }

    private static string? Find(string name)
    {
        Read();
        return Values.GetValueOrDefault(name);
    }

    private static void Read()
    {
        if (_isRead) return;
        // Set before reading, so that a failed read is not repeated by each lookup. Save takes it
        // up again.
        _isRead = true;
        if (System.IO.File.Exists(File)) ReadFile(SafeFile.ReadPatience);
    }

    /// <summary>What was set meanwhile stays.</summary>
    private static void ReadFile(TimeSpan patience)
    {
        try
        {
            var text = SafeFile.Read(File, patience);
            // Cleared before parsing: the file could be opened, and damaged content is a case for
            // SetAside.
            _isHeld = false;
            foreach (var (name, value) in JsonSerializer.Deserialize<Dictionary<string, string>>(text) ?? []) Values.TryAdd(name, value);
        }
        catch (JsonException e)
        {
            Log.Exception(e, "reading the preferences");
            SetAside();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (!_isHeld) Log.Exception(e, "reading the preferences");
            _isHeld = true;
        }
    }

    // What cannot be read is kept for a person to look at; the next write must not take its place.
    private static void SetAside()
    {
        _isHeld = false;
        try
        {
            System.IO.File.Move(File, File + ".damaged", overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, "setting the damaged preferences aside");
        }
    }

    private static void MarkChanged()
    {
        // The first change sets the moment and later ones do not push it back: changes at 10.0 and
        // 10.8 are both written by the first step from 11.0 on.
        if (!_isChanged) _writeAt = Clock.UnscaledNow + LongestWait;
        _isChanged = true;
        if (_isStepping) return;
        // The step is added once and stays, doing nothing while there is no change.
        _isStepping = true;
        FrameLoop.Add(FramePhase.Destroy, static () =>
        {
            if (_isChanged && Clock.UnscaledNow >= _writeAt) Save();
        });
    }
}
