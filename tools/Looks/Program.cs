using Brenko.Engine;
using GameSystems.ItemConfig;
using Looks;
using Unlocks;
using Zelk.Framework;
using Zelk.Progression;
using Zelk.Rendering;
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;

// Takes the pictures of everything that can be worn, from the game itself: run it in the folder of the repository. With "new"
// it takes only those that are missing.
const int pictureSize = 112, settleFrames = 16;
const double emptyTrack = 2.0, notesOnTrack = 8.0;
// Patterns and marks are faint beside the notes. As small as in a list, they would not be told apart.
const float faint = 2.4f;
var folder = Path.Combine("content", "t_looks");
Directory.CreateDirectory(folder);

var studio = new Studio(new Int2(1920, 1080));
SceneContent.Register();
Game.Create();
SceneContent.ShowStart();
studio.StepUntil(static () => GameStateManager.AllScenesLoadedAndActivated);
var ladder = ItemSystem.Settings!.unlockProgressionConfig!;
PlayerSettingsData.Instance!.Exp.Value = ladder.GetLevel(ladder.Levels.Count).Required;
studio.Step(150);

// The companion turns to the viewer and stands still.
var companion = Scene.Find<MenuCharacterAnimationHandler>()!;
companion.animator!.Enabled = false;
(companion.armatureScaler!.LocalEuler, companion.armatureScaler.LocalPosition) = (new System.Numerics.Vector3(6f, 16f, 0f), default);
TakeAll<UnlockableMenuAssistant>(new(-0.11f, 0.06f, 0.27f));
TakeAll<UnlockableMenuAssistantAttachment>(new(-0.1f, 0.165f, 0.25f));

GameStates.FindRelativeToDeepestState("CustomiseMenu").BecomeActive();
GameStates.FindRelativeToDeepestState("CustomiseWheelSkin").BecomeActive();
studio.StepUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f, ActivePlayState.Container.WheelVisuals: not null });
TakeAll<UnlockableWheel>(new(0.235f, 0.03f, 0.225f), emptyTrack);
TakeAll<UnlockableTrackSkin>(new(0.34f, 0.21f, 0.26f), emptyTrack, faint);
TakeAll<UnlockableTrackEdge>(new(0.15f, 0.22f, 0.2f), emptyTrack, 1.5f);
TakeAll<UnlockableTrackEdgeMaterial>(new(0.225f, 0.26f, 0.1f), emptyTrack);
TakeAll<UnlockableNoteSkin>(new(0.34f, 0.27f, 0.24f), notesOnTrack);
foreach (var palette in Of<UnlockableMenuPalette>())
{
    if (IsKept(palette)) continue;
    var own = ((PaletteConfig)palette.ConfigBase!).menuColours;
    Keep(palette, path => Swatch.Paint(path, pictureSize, own is { Length: > 0 } ? own : ContentStore.Load<ColorPalette>("palettes", "Menu")!.Colors));
}
Game.Instance!.Shutdown();

List<IEquipableItem> Of<T>() where T : IUnlockable => [.. ladder.AllUnlockable.Values.OfType<T>().Cast<IEquipableItem>()];

void TakeAll<T>(Square part, double? musicTime = null, float light = 1f) where T : IUnlockable
{
    foreach (var item in Of<T>())
    {
        if (IsKept(item)) continue;
        item.EquipItem(0, null);
        // Twice: what was hit on the way still glows.
        Seek(musicTime);
        studio.Step(settleFrames);
        Seek(musicTime);
        studio.Step(2);
        Keep(item, path => Studio.Take(path, pictureSize, part, light));
    }
    var usual = Of<T>()[0].ConfigSet!;
    usual.Equip(0, usual.DefaultConfig!.id, null);
}

bool IsKept(IEquipableItem item) => args is ["new"] && File.Exists(Path.Combine(folder, item.ConfigBase!.id + ".png"));

void Seek(double? musicTime)
{
    if (musicTime is { } time) ZuCustomiseMenu.Instance!.ActivePlayState!.SetMusicPlaybackTime(time);
}

void Keep(IEquipableItem item, Action<string> take)
{
    var config = item.ConfigBase!;
    var path = Path.Combine(folder, config.id + ".png");
    take(path);
    File.WriteAllText(path + ".json", $$"""{ "guid": "{{config.icon.Guid}}" }""" + "\n");
    Console.WriteLine(path);
}
