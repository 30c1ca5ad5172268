/*
 * Checks the file helpers against real files, and the text helpers for shell quoting, command
 * lines, CSV and links on plain strings. File tests work in a temporary folder that Dispose
 * deletes with all its contents. Link tests replace the opener with a delegate that records the
 * address, so no browser starts.
 */
#define USE_ZIP
using System.IO.Compression;
using System.Text;

namespace Zelk.Tests.Utility;

public sealed class FileUtilsTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so each gets an empty folder of its own.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("zelk-files").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void The_next_free_name_is_found()
    {
        var path = Path.Join(_folder, "save.json");
        Assert.Equal(path, FileUtils.GetNextAvailableFileName(path));
        File.WriteAllText(path, "");
        File.WriteAllText(Path.Join(_folder, "save_0.json"), "");
        // The number goes before the extension and counts from 0; with the plain name and _0
        // taken, _1 is next.
        Assert.Equal(Path.Join(_folder, "save_1.json"), FileUtils.GetNextAvailableFileName(path));
    }

    /// <summary>
    /// One letter can be stored as a single code point or as a base with combining marks. Both
    /// directions are tried, so normalizing just the wanted name is not enough.
    /// </summary>
    [Theory]
    [InlineData(NormalizationForm.FormC, NormalizationForm.FormD)]
    [InlineData(NormalizationForm.FormD, NormalizationForm.FormC)]
    public void A_name_is_found_however_a_system_stores_its_letters(NormalizationForm stored, NormalizationForm wanted)
    {
        const string name = "Über 한국어";
        File.WriteAllText(Path.Join(_folder, name.Normalize(stored) + ".OGG"), "");
        var found = FileUtils.FindFile(Path.Join(_folder, name.Normalize(wanted)), ".mp3", ".ogg");
        Assert.True(File.Exists(found));
        Assert.Equal(name, FileUtils.GetTypedName(Path.GetFileNameWithoutExtension(found!)));
        // A lone surrogate is not valid Unicode and makes string normalization throw; the search
        // must answer null instead.
        Assert.Null(FileUtils.FindFile(Path.Join(_folder, "\ud800ü"), ".ogg"));
    }

    [Fact]
    public void Folders_are_made_for_files_and_for_themselves()
    {
        // A last part with an extension counts as a file, so folders are made only up to its
        // parent; "c" has none and becomes a folder.
        FileUtils.CreateDirectoryIfNeeded(Path.Join(_folder, "a", "b", "song.ogg"));
        Assert.True(Directory.Exists(Path.Join(_folder, "a", "b")));
        Assert.False(Directory.Exists(Path.Join(_folder, "a", "b", "song.ogg")));
        FileUtils.CreateDirectoryIfNeeded(Path.Join(_folder, "c"));
        Assert.True(Directory.Exists(Path.Join(_folder, "c")));
    }

    [Fact]
    public void A_bare_file_name_needs_no_folder() => FileUtils.CreateDirectoryIfNeeded("song.ogg");

    [Fact]
    public void A_quoted_path_stays_one_word_for_the_shell()
    {
        Assert.Equal("'a b'", FileUtils.MakePathShelSafeWithQuotes("a b"));
        // A single-quoted shell word cannot contain a single quote, so the word is closed, an
        // escaped quote added and the word reopened. The semicolon stays inside quotes and cannot
        // start a second command.
        Assert.Equal(@"'it'\''s; rm x'", FileUtils.MakePathShelSafeWithQuotes("it's; rm x"));
    }

    [Fact]
    public void Files_are_packed_under_their_new_names()
    {
        string file = Path.Join(_folder, "a.txt"), archive = Path.Join(_folder, "a.zip");
        File.WriteAllText(file, "content");
        // There are two files but one name, and only the file with a name is packed.
        FileUtils.CompressFilesToZip(archive, [file, file], ["first/b.txt"]);
        using var zip = ZipFile.OpenRead(archive);
        var entry = Assert.Single(zip.Entries);
        Assert.Equal(("first/b.txt", 7), (entry.FullName, entry.Length));
    }

    /// <summary>
    /// A quote counts only at the start of a word and with a partner to close it; otherwise it
    /// remains an ordinary character, as in it's.
    /// </summary>
    [Theory]
    [InlineData("run 'two words' \"it's\" x", new[] { "run", "two words", "it's", "x" })]
    [InlineData("it's one\"two", new[] { "it's", "one\"two" })]
    [InlineData("' alone", new[] { "'", "alone" })]
    [InlineData("  ", new string[0])]
    public void A_command_line_splits_at_blanks_outside_quotes(string line, string[] expected) =>
        Assert.Equal(expected, FileUtils.TokenizeCommandlineString(line));

    /// <summary>
    /// Quoted fields may hold commas and line breaks, and a doubled quote stands for one. A quote
    /// inside an unquoted field is kept, as in 5" tall. A final line break starts another record
    /// with one empty field, and a lone \r does not end a record.
    /// </summary>
    [Theory]
    [InlineData("", "[]")]
    [InlineData("a, b ,c", "[a][b][c]")]
    [InlineData("a,b\r\nc\n", "[a][b]/[c]/[]")]
    [InlineData("\"x, \"\"y\"\"\r\nz\",5\" tall", "[x, \"y\"\r\nz][5\" tall]")]
    [InlineData("\"open, to the end\n", "[open, to the end]")]
    [InlineData("a\rb,\"\",c", "[a\rb][][c]")]
    public void Comma_separated_records_are_read(string text, string expected)
    {
        var records = FileUtils.ParseCSV(text).Select(record => string.Concat(record.Select(field => $"[{field}]")));
        Assert.Equal(expected, string.Join("/", records));
    }

    [Theory]
    [InlineData("https://example.org/a?b=c d", "https://example.org/a?b=c%20d")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("example.org", null)]
    [InlineData("javascript:alert(1)", null)]
    public void Only_web_addresses_are_opened(string link, string? expected)
    {
        using var host = new TestHost();
        string? opened = null;
        UrlOpener.Current = address => opened = address.AbsoluteUri;
        FileUtils.OpenURL(link);
        Assert.Equal(expected, opened);
    }
}
