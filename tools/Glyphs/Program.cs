using System.Text;
using Glyphs;

// Draws the pictures of buttons, keys and sticks that stand in texts, and those of achievements: run it in the folder of the repository.
const int columns = 8, cell = 96;
const string sheetGuid = "5d0c7a1e94b24f3f8f6e2b7c13a90d41", tableGuid = "a83f51c2e6d04b7792c4f08be1d57a36";
var folder = Path.Combine("content", "glyphs");

var glyphs = Catalogue.All.ToArray();
var sheet = new Sheet(columns, (glyphs.Length + columns - 1) / columns, cell, File.ReadAllBytes(Path.Combine("content", "fonts", "Play-Bold.ttf")));
var table = new StringBuilder();
for (var i = 0; i < glyphs.Length; i++)
{
    var (x, y) = sheet.Draw(i, glyphs[i]);
    table.Append(i == 0 ? "\n" : ",\n").Append(
        $$"""      { "name": "{{glyphs[i].Name}}", "glyphIndex": {{i}}, "scale": 1.25, "glyphRect": { "x": {{x}}, "y": {{y}}, "width": {{cell}}, "height": {{cell}} } }""");
}

Directory.CreateDirectory(folder);
PngFile.Write(Path.Combine(folder, "controls.png"), sheet.Width, sheet.Height, sheet.Alpha);
File.WriteAllText(Path.Combine(folder, "controls.png.json"), $$"""{ "guid": "{{sheetGuid}}" }""" + "\n");
File.WriteAllText(Path.Combine(folder, "ControlGlyphs.json"), $$"""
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
Console.WriteLine($"{glyphs.Length} pictures in {folder}");

var pictures = Path.Combine("content", "achievements", "pictures");
Directory.CreateDirectory(pictures);
var emblems = Emblems.All.ToArray();
foreach (var emblem in emblems)
    PngFile.WriteColors(Path.Combine(pictures, emblem.Name + ".png"), EmblemPainter.Size, EmblemPainter.Size, EmblemPainter.Paint(emblem));
Console.WriteLine($"{emblems.Length} pictures in {pictures}");
