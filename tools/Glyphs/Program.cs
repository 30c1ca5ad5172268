/*
 * Reads the font, then draws the two glyph sheets and after them one picture for each emblem.
 * WriteSheet lays the glyphs out in cells and writes the image together with two JSON files: one
 * gives the image its guid, the other lists where each glyph lies. Paths are relative to the
 * working directory, and files of the same name are replaced.
 */
using System.Text;
using Composer.Art;
using Glyphs;

// Draws the pictures of buttons, keys and sticks that stand in texts, the signs of the editor, and the pictures of achievements: run
// it in the folder of the repository.
var folder = Path.Combine("content", "glyphs");
var font = File.ReadAllBytes(Path.Combine("content", "fonts", "Play-Bold.ttf"));
Directory.CreateDirectory(folder);
WriteSheet("controls", "5d0c7a1e94b24f3f8f6e2b7c13a90d41", "ControlGlyphs", "a83f51c2e6d04b7792c4f08be1d57a36", 96, "1.25", [.. Catalogue.All]);
WriteSheet("editor", "ed170a51600000000000000000000001", "EditorSigns", "ed170a51600000000000000000000002", 64, "1", [.. EditorSigns.All]);

var pictures = Path.Combine("content", "t_achievements", "pictures");
Directory.CreateDirectory(pictures);
var emblems = Emblems.All.ToArray();
foreach (var emblem in emblems)
    PngFile.Write(Path.Combine(pictures, emblem.Name + ".png"), EmblemPainter.Size, EmblemPainter.Size, EmblemPainter.Paint(emblem));
Console.WriteLine($"{emblems.Length} pictures in {pictures}");

// The scale is passed as text and put into the JSON unchanged, so the number format of the machine
// cannot alter it. The sheetGuid goes into both JSON files and ties the table to its image.
void WriteSheet(string name, string sheetGuid, string tableName, string tableGuid, int cell, string scale, Glyph[] glyphs)
{
    const int columns = 8;
    // Rows are rounded up: 54 glyphs give (54 + 7) / 8 = 7 rows. With fewer than eight glyphs the
    // sheet is only as wide as they need.
    var sheet = new Sheet(Math.Min(columns, glyphs.Length), (glyphs.Length + columns - 1) / columns, cell, font);
    var table = new StringBuilder();
    for (var i = 0; i < glyphs.Length; i++)
    {
        // The same index picks the cell and becomes the glyphIndex, so table and image stay in
        // step.
        var (x, y) = sheet.Draw(i, glyphs[i]);
        table.Append(i == 0 ? "\n" : ",\n").Append(
            $$"""      { "name": "{{glyphs[i].Name}}", "glyphIndex": {{i}}, "scale": {{scale}},""" +
            $$""" "glyphRect": { "x": {{x}}, "y": {{y}}, "width": {{cell}}, "height": {{cell}} } }""");
    }

    PngFile.Write(Path.Combine(folder, name + ".png"), sheet.Width, sheet.Height,
        [.. sheet.Alpha.SelectMany(static alpha => new[] { byte.MaxValue, alpha })]);
    File.WriteAllText(Path.Combine(folder, name + ".png.json"), $$"""{ "guid": "{{sheetGuid}}" }""" + "\n");
    File.WriteAllText(Path.Combine(folder, tableName + ".json"), $$"""
        {
          "type": "SpriteAsset",
          "guid": "{{tableGuid}}",
          "data": {
            "spriteSheet": { "guid": "{{sheetGuid}}" },
            "spriteCharacterTable": [{{table}}
            ]
          }
        }

        """);
    Console.WriteLine($"{glyphs.Length} pictures in {name}.png");
}
