/*
 * Checks the text component from its tags to the drawn glyphs. Most tests make a text with
 * AddText, step the host and then read TextInfo, which holds the letters, lines and positions
 * found during that step. Letters turns a stretch of it back into a string, so that tests can
 * compare what is shown with what was written. Glyph meshes come later than the layout, so tests
 * that need them step until they are there or call GlyphAtlas.FinishNow. Other tests cover damaged
 * fonts, glyphs kept on disk and automatic sizes.
 */
using System.Text;

namespace Zelk.Tests.Engine.UI;

public class TextTests
{
    [Fact]
    public void Tags_change_letters_and_leave_no_trace_among_them()
    {
        using var host = new TestHost();
        var text = AddText("a<size=50%>b</size><alpha=#80>c<b>d</b> <nix> <noparse><b></noparse>\ne");
        host.Step();

        var info = text.TextInfo;
        // Known tags vanish, while the unknown one and the one inside noparse stay as letters. The
        // line break counts as a letter too, so the e of the second line is number 15.
        Assert.Equal("abcd <nix> <b>\ne", Letters(info));
        // Half of the 40 that AddText sets.
        Assert.Equal(20f, info.characterInfo[1].pointSize);
        Assert.Equal(0x80, info.characterInfo[2].color.a);
        Assert.Equal(FontStyles.Bold, info.characterInfo[3].style);
        Assert.Equal(2, info.LineCount);
        Assert.True(info.characterInfo[15].baseline < info.characterInfo[0].baseline);
    }

    /// <summary>Names of files from a Mac store them apart.</summary>
    [Fact]
    public void Letters_and_their_marks_are_one_letter()
    {
        using var host = new TestHost();
        // Taken apart by FormD, each Korean syllable here becomes three characters, and the
        // accented letters become a letter followed by its marks. The last mark stands behind a
        // closing tag and must still join the u before it.
        var text = AddText("한국 Grün ệ が <b>u</b>\u0301".Normalize(NormalizationForm.FormD));
        host.Step();
        Assert.Equal("한국 Grün ệ が ú", Letters(text.TextInfo));
        // Where it stands in the string.
        Assert.Equal(6, text.TextInfo.characterInfo[2].index);

        // No language has such a letter, and the text is still drawn.
        text.Text = "\uFFFE\u0301";
        host.Step();
        Assert.Equal("\uFFFE\u0301", Letters(text.TextInfo));
    }

    /// <summary>The library that reads them does not look, and ended the program.</summary>
    [Theory]
    [InlineData("Play-Bold.ttf")]
    [InlineData("NotoSansCJK-Bold.otf")]
    public void A_font_that_was_cut_off_or_changed_is_refused(string name)
    {
        var whole = File.ReadAllBytes(Path.Combine(Paths.Content, "fonts", name));
        Assert.True(FontTables.AreUndamaged(whole, start: 0));
        // The header of such a font has 12 bytes, so the lengths cut within it, directly behind
        // it, in the tables and just before the end.
        foreach (var length in new[] { 0, 11, 12, 100, 1000, whole.Length / 2, whole.Length - 5 })
            Assert.Throws<InvalidDataException>(() => new FontOutlines(whole[..length]));
        for (var at = 300; at < whole.Length; at += whole.Length / 7)
        {
            // One bit is flipped, and flipped back by the same operation below, so each round
            // tests a single change in an otherwise whole file.
            whole[at] ^= 4;
            Assert.False(FontTables.AreUndamaged(whole, start: 0));
            whole[at] ^= 4;
        }
    }

    [Fact]
    public void Figures_of_a_fixed_width_stand_below_each_other()
    {
        using var host = new TestHost();
        var text = AddText("<mspace=0.7em>1i1</mspace>i");
        host.Step();
        var at = text.TextInfo.characterInfo;
        // 0.7 of the font size of 40 is 28, for the narrow i as well as for the figures.
        Assert.Equal(28f, at[1].origin - at[0].origin, 0.001f);
        Assert.Equal(28f, at[2].origin - at[1].origin, 0.001f);
        // Behind the closing tag the i has its own width again.
        Assert.True(at[3].xAdvance - at[3].origin < 20f);
    }

    [Fact]
    public void A_letter_that_the_font_gives_too_little_room_is_not_drawn_over_the_next_one()
    {
        using var host = new TestHost();
        var text = AddText("ъть");
        host.Step();
        var at = text.TextInfo.characterInfo;
        // Measured from origin to origin at size 40, so the room that the font gives and any that
        // was added are both included.
        Assert.InRange(at[1].origin - at[0].origin, 26f, 29f);
        Assert.InRange(at[2].origin - at[1].origin, 19f, 21f);
    }

    /// <summary>
    /// Each bar in the expected text is a line break in a room 135 wide. Spaces and line breaks
    /// belong to the line they end, and a final line break opens one more, empty line. A word is
    /// split only if it is too wide for a line of its own. Signs such as a question mark, a percent
    /// sign or a closing quote stay with what they follow, an opening quote stays with what comes
    /// after it, and small kana do not begin a line.
    /// </summary>
    [Theory]
    [InlineData("one two three", "one |two |three")]
    [InlineData("unbreakableword", "unbrea|kable|word")]
    // Between ideographs a line may break, but never before the full stop.
    [InlineData("我喜欢音乐。", "我喜欢|音乐。")]
    [InlineData("a\n\nb\n", "a\n|\n|b\n|")]
    [InlineData("un deux ?", "un |deux ?")]
    [InlineData("et la « oh »", "et la |« oh »")]
    [InlineData("это — да", "это — |да")]
    [InlineData("nur 90 %", "nur |90 %")]
    [InlineData("a .ogg file", "a .ogg |file")]
    [InlineData("ここは「花」", "ここは|「花」")]
    [InlineData("音楽テスト", "音楽|テスト")]
    [InlineData("あらちょっと", "あら|ちょっ|と")]
    [InlineData("选择“普通”", "选择|“普通”")]
    [InlineData("곡을 고르기", "곡을 |고르기")]
    public void Lines_break_where_they_may(string content, string expected)
    {
        using var host = new TestHost();
        var text = AddText(content);
        text.RectTransform.SizeDelta = new Vector2(135f, 400f);
        host.Step();
        var lines = text.TextInfo.lineInfo.Take(text.TextInfo.LineCount);
        Assert.Equal(expected, string.Join("|", lines.Select(l => Letters(text.TextInfo, l.firstCharacterIndex, l.lastCharacterIndex))));
    }

    [Theory]
    [InlineData(TextAlignment.TopLeft, 0f, 200f)]
    [InlineData(TextAlignment.BottomRight, 400f, 0f)]
    [InlineData(TextAlignment.Center, 200f, 100f)]
    public void Text_stands_where_it_is_aligned_to(TextAlignment alignment, float x, float y)
    {
        using var host = new TestHost();
        var text = AddText("Zelk");
        text.Alignment = alignment;
        text.RectTransform.SizeDelta = new Vector2(400f, 200f);
        host.Step();
        // The same share is taken of the text and of its box. For Center, the middle of the line
        // has to lie at 200, 100; for BottomRight, its far end at 400 and its lower edge at 0.
        // Heights count from below.
        var (info, across, along) = (text.TextInfo, x / 400f, y / 200f);
        var (first, last, line) = (info.characterInfo[0], info.characterInfo[3], info.lineInfo[0]);
        Assert.Equal(x, first.origin + (last.xAdvance - first.origin) * across, 0.01f);
        Assert.Equal(y, line.descender + line.Height * along, 0.01f);
    }

    [Fact]
    public void Glyphs_arrive_after_a_moment()
    {
        using var host = new TestHost();
        var text = AddText("Zu 祖");
        host.Step();
        // The layout is done after one step, but there is nothing to draw yet.
        Assert.Equal(0, text.TextInfo.MaterialCount);
        // Three visible letters with four corners each make 12. The space has no glyph.
        host.StepUntil(() => text.TextInfo.MaterialCount == 1 && text.TextInfo.Meshes[0].Mesh.VertexCount == 12);
    }

    [Fact]
    public void What_no_font_of_the_game_has_is_found_among_those_of_the_system()
    {
        using var host = new TestHost();
        // The fonts of the game serve as those of the system here, so the result does not depend
        // on the computer that runs the test.
        SystemFonts.Folders = [Path.Combine(Paths.Content, "fonts")];
        var text = AddText("祖 바 \uE123");
        text.Font = new FontAsset(new FontOutlines(File.ReadAllBytes(Path.Combine(Paths.Content, "fonts", "Play-Bold.ttf"))));
        host.StepUntil(() => text.TextInfo.characterInfo[0].fontCharacter?.Character == '祖' && text.TextInfo.characterInfo[2].fontCharacter?.Character == '바');
        // The last character is from the private use area and no font here has it, so a question
        // mark is shown in its place.
        Assert.Equal('?', text.TextInfo.characterInfo[4].fontCharacter!.Character);
    }

    [Fact]
    public void Glyphs_are_kept_on_the_disk_and_a_damaged_file_costs_only_its_end()
    {
        // These outlive the first host, so that the later ones can start from a damaged copy of
        // its file.
        byte[] kept;
        string name;
        using (var host = new TestHost())
        {
            DrawGlyphs(host);
            name = Path.GetFileName(Directory.GetFiles(Path.Combine(host.DataFolder, "glyphs")).Single());
            kept = File.ReadAllBytes(Path.Combine(host.DataFolder, "glyphs", name));
        }
        using (var host = new TestHost())
        {
            var file = Path.Combine(host.DataFolder, "glyphs", name);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            // Without its last five bytes, the final entry is incomplete. Drawing the same text
            // must restore the full length and leave the beginning as it was.
            File.WriteAllBytes(file, kept[..^5]);
            DrawGlyphs(host);
            Assert.Equal(kept.Length, File.ReadAllBytes(file).Length);
            Assert.Equal(kept[..1000], File.ReadAllBytes(file)[..1000]);
        }
        using (var host = new TestHost())
        {
            var file = Path.Combine(host.DataFolder, "glyphs", name);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            // One byte near the end is inverted and the length stays the same, so the damage can
            // be noticed only from the content.
            File.WriteAllBytes(file, [.. kept[..^99], (byte)~kept[^99], .. kept[^98..]]);
            DrawGlyphs(host);
            // The glyph that is made again may come at another place in the file, so the bytes are
            // compared sorted.
            Assert.Equal(kept.Order(), File.ReadAllBytes(file).Order());
        }

        static void DrawGlyphs(TestHost host)
        {
            AddText("Zelk");
            host.Step();
            // A step alone does not bring the glyphs, so they are finished here before the file is
            // read.
            GlyphAtlas.FinishNow();
        }
    }

    [Fact]
    public void The_largest_size_that_fits_is_chosen()
    {
        using var host = new TestHost();
        var text = AddText("A rather long title");
        text.Wraps = false;
        text.AutoSize = true;
        (text.MinFontSize, text.MaxFontSize) = (8f, 60f);
        host.Step();
        Assert.InRange(text.RenderedWidth, 380f, 400f);
        Assert.InRange(text.RenderedFontSize, 8f, 60f);
    }

    /// <summary>Whoever asks for larger letters sees none that are smaller.</summary>
    [Fact]
    public void A_text_that_fills_its_room_has_the_same_size_when_letters_are_larger()
    {
        using var host = new TestHost();
        var text = AddText("AVATAR To LAVA, Tavern To VAT");
        text.RectTransform.SizeDelta = new Vector2(120f, 40f);
        (text.Wraps, text.AutoSize) = (false, true);
        (text.MinFontSize, text.MaxFontSize) = (4f, 14f);
        host.Step();
        var usual = text.RenderedFontSize;
        for (var scale = 1.1f; scale < 1.5f; scale += 0.1f)
        {
            text.Font!.FaceScale = scale;
            host.Step();
            // Letters enlarged by the scale get a size that is smaller by the same factor, so the
            // product stays that of the first run. At a scale of 1.25, a size of 8 would have to
            // become 6.4.
            Assert.Equal(1f, text.RenderedFontSize * scale / usual, 0.01f);
        }
    }

    [Fact]
    public void A_text_shrinks_before_its_words_break()
    {
        using var host = new TestHost();
        var text = AddText("Geschwindigkeitsbegrenzung heute");
        text.AutoSize = true;
        (text.MinFontSize, text.MaxFontSize) = (8f, 60f);
        host.Step();
        // The first word has 26 letters, numbers 0 to 25, and the space behind it is number 26.
        // The size must therefore shrink until the word fits on one line, although it could be
        // split.
        Assert.Equal((2, 26), (text.TextInfo.LineCount, text.TextInfo.lineInfo[0].lastCharacterIndex));
    }

    /// <summary>
    /// Each call makes a canvas of its own. The room of 400 by 200 and the size of 40 are what the
    /// numbers in the tests are worked out from.
    /// </summary>
    private static SdfUiText AddText(string content)
    {
        var text = UiBuilder.Canvas().Add<SdfUiText>("text", 0f, 0f, 400f, 200f);
        text.Font = UiBuilder.Font();
        text.FontSize = 40f;
        text.Text = content;
        return text;
    }

    private static string Letters(TextInfo info) => Letters(info, 0, info.CharacterCount - 1);

    /// <summary>
    /// An empty line ends before it begins, and the lower bound of 0 turns that into an empty
    /// string. Letters are held as whole code points, so one may become two characters.
    /// </summary>
    private static string Letters(TextInfo info, int from, int to) =>
        string.Concat(Enumerable.Range(from, Math.Max(to - from + 1, 0)).Select(i => char.ConvertFromUtf32(info.characterInfo[i].character)));
}
