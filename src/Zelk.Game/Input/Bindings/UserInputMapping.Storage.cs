/*
 * Reads the player's changed bindings out of the save and writes them back. LoadUserMappings fills
 * the list of texts from the save, turns each text into an asset and completes it from the first
 * similar built-in set, so LoadInbuiltMappings has to run before it. SaveUserMappings goes the
 * other way. Both note the save's text in _savedText, and FollowSave compares the current save
 * with that to decide whether to load again.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Zelk.Input;

public abstract partial class UserInputMapping<M, U, I, C, K>
{
    public void LoadInbuiltMappings() => inbuiltMappingAssets = InputMappingHelper.LoadInbuiltMappings<M>();

    public void LoadUserMappings()
    {
        userMappingAssetsJson.Clear();
        userMappingAssets.Clear();
        // Noted before parsing, so that FollowSave does not take the same unreadable text for a
        // new save on each call.
        _savedText = saveDataHandle?.Value ?? "";
        try
        {
            ObjectJson.Overwrite(_savedText, this);
        }
        catch (FormatException e)
        {
            Log.Warning($"{UserInputSaveMappingName} cannot be read, so the game's own bindings are used: {e.Message}");
        }
        foreach (var text in userMappingAssetsJson)
        {
            if (ReadAsset(text) is not { } asset) continue;
            foreach (var original in inbuiltMappingAssets)
            {
                if (!AreSimilar(original, asset)) continue;
                asset.ResetNonBindableDefaults(original);
                RestoreNeeded(asset, original);
                break;
            }
            userMappingAssets.Add(asset);
        }
    }

    public void SaveUserMappings()
    {
        // The texts are a stored field of this object, so they have to be rebuilt from the assets
        // before the object itself is serialized.
        userMappingAssetsJson.Clear();
        foreach (var asset in userMappingAssets) userMappingAssetsJson.Add(ObjectJson.ToJson(asset));
        _savedText = ObjectJson.ToJson(this);
        if (saveDataHandle is { } stored) stored.Value = _savedText;
    }

    /// <summary>
    /// Another save counts now: one that nobody could read at the start, or that of whoever has signed in. The next change would else
    /// be written over all its bindings.
    /// </summary>
    private void FollowSave()
    {
        if ((saveDataHandle?.Value ?? "") == _savedText) return;
        LoadUserMappings();
        inbuiltMappingAssets.GetElementOrDefault(0)?.CreateGameController()?.ParentService?.RebuildAllKeysIfNeeded();
    }

    /// <summary>Whoever got stuck with bindings of an earlier version gets on again.</summary>
    private static void RestoreNeeded(M asset, M original)
    {
        // Each round restores one command that the built-in set gives and the player's set lacks;
        // Array.Find yields the default value, taken here as None, once nothing is missing. The
        // search starts over because the removal below can take the last key from another needed
        // command.
        while (Array.Find([.. InputMapping.NeverWithoutKey], c => IsGiven(original, c) && !IsGiven(asset, c)) is not ZelkCommands.None and var missing)
            foreach (var control in original.serializableControls.Where(c => c.Command == missing))
            {
                asset.serializableControls.RemoveAll(c => c.IsTheSameMapping(control) && AreExclusive(c.Command, missing));
                asset.serializableControls.Add(control);
            }

        static bool IsGiven(M bindings, ZelkCommands command) => bindings.serializableControls.Exists(c => c.Command == command);
    }

    private M? ReadAsset(string text)
    {
        // It would count as bindings from which the player has taken every key.
        if (string.IsNullOrWhiteSpace(text)) return null;
        var asset = DataAsset.Create<M>();
        try
        {
            ObjectJson.Overwrite(text, asset);
            return asset;
        }
        catch (FormatException e)
        {
            Log.Warning($"Some bindings in {UserInputSaveMappingName} are damaged: {e.Message}");
            return ReadSoundControls(text);
        }
    }

    /// <summary>A damaged binding costs only itself.</summary>
    private static M? ReadSoundControls(string text)
    {
        const string list = nameof(AbstractInputSourceMappingAsset<U>.serializableControls);
        try
        {
            if (JsonNode.Parse(text) is not JsonObject json || json[list] is not JsonArray controls) return null;
            // Runs backwards because RemoveAt shifts what follows: when the middle one of three
            // entries goes, the third moves to index 1, and it has been checked already. A JSON
            // null is removed, too.
            for (var i = controls.Count - 1; i >= 0; i--)
                if (controls[i] is not { } control || !IsSound(control.ToJsonString())) controls.RemoveAt(i);
            var asset = DataAsset.Create<M>();
            // Damage outside the list can still throw here, and then the whole set is given up.
            ObjectJson.Overwrite(json.ToJsonString(), asset);
            return asset;
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidOperationException or ArgumentException)
        {
            return null;
        }
    }

    private static bool IsSound(string control)
    {
        try
        {
            ObjectJson.Overwrite(control, new U());
            return true;
        }
        catch (FormatException)
        {
            return false;
        }
    }
}
