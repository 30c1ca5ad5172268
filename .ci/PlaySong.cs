// Plays a song with the mouse, as somebody would who knows it by heart.
//
//   PlaySong CHART LOG      LOG is what the game prints: the line "Playing First Road." is the first moment to count from.
#:property PublishAot=false
using System.Diagnostics;
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Text.Json;

const double first = 4.25; // seconds from that line to the first note
const double turn = 3.75; // the mouse's way from one lane to the next
const int colourWidth = 4; // lanes of the wheel: four are blue, the next four red, and so on
const int tap = 8, headerSize = 32;

using var chart = JsonDocument.Parse(File.ReadAllText(args[0]));
var stored = Convert.FromBase64String(chart.RootElement.GetProperty("data").GetProperty("notesCompressed").GetString()!);
using var content = new MemoryStream();
using (var brotli = new BrotliStream(new MemoryStream(stored, headerSize, stored.Length - headerSize), CompressionMode.Decompress))
    brotli.CopyTo(content);
var notes = MemoryMarshal.Cast<byte, Note>(content.ToArray()).ToArray();

// One process for all: on a busy machine each new one would come too late.
using var hand = Process.Start(new ProcessStartInfo("xdotool", ["-"]) { RedirectStandardInput = true })!;
hand.StandardInput.AutoFlush = true;

for (var waited = Stopwatch.StartNew(); !Read(args[1]).Contains("Playing First Road."); Thread.Sleep(2))
    if (waited.Elapsed.TotalSeconds > 60) return Fail("the song does not start");
var clock = Stopwatch.StartNew();
var (lane, mouse) = (0, 0);
foreach (var note in notes)
{
    var time = first + (note.Tick - notes[0].Tick) / 100_000.0;
    lane = NearestLane(notes[0].Column - note.Column + colourWidth * (note.Colour - notes[0].Colour), lane);
    WaitUntil(time - 0.23);
    var way = (int)Math.Round(lane * turn) - mouse;
    if (way != 0) Hand($"mousemove_relative -- {way} 0");
    mouse += way;
    if (note.Type != tap) continue;
    // On a busy machine the music begins a little after it is said: one tap of several is in time.
    for (var late = -0.06; late < 0.2; late += 0.06)
    {
        WaitUntil(time + late);
        Hand("click 1");
    }
}
return 0;

// The colours come again all the way round the wheel.
static int NearestLane(int wanted, int from) =>
    wanted + 2 * colourWidth * (int)Math.Round((from - wanted) / (2.0 * colourWidth));

void WaitUntil(double time) => Thread.Sleep(TimeSpan.FromSeconds(Math.Max(0, time - clock.Elapsed.TotalSeconds)));

void Hand(string what) => hand.StandardInput.WriteLine(what);

static string Read(string path)
{
    using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
    return new StreamReader(file).ReadToEnd();
}

static int Fail(string why)
{
    Console.Error.WriteLine(why);
    return 1;
}

[StructLayout(LayoutKind.Sequential, Pack = 1)]
internal readonly record struct Note(int Tick, byte Type, byte Colour, sbyte Column, byte Size);
