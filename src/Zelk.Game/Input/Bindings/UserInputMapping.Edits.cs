/*
 * Changes the player's own bindings for a controller. The first edit copies the defaults into
 * userMappingAssets, and later ones work on that copy. Adding, removing and modifying touch only
 * the stored asset and raise MappingChangeCount, by which controllers learn that their keys are
 * old; a reset refills the controller directly. Nothing here calls SaveUserMappings.
 */
namespace Zelk.Input;

public abstract partial class UserInputMapping<M, U, I, C, K>
{
    /// <summary>
    /// Also answers false when a binding to be replaced is the last one of a command that must keep
    /// a key. Both checks come before the first removal, so a refusal leaves the list as it was.
    /// </summary>
    public bool AddMapping(C controller, U control)
    {
        var asset = GetOrCreateUserMapping(controller);
        using var replaced = ListPool<int>.GetBorrowBlock();
        foreach (var (existing, index) in asset.serializableControls.Select(static (c, i) => (c, i)))
        {
            if (!existing.IsTheSameMapping(control)) continue;
            if (existing.Command == control.Command) return false;
            // The player could not give back what the menus don't offer.
            if (AreExclusive(existing.Command, control.Command) && controller.BindableCommands.Contains(existing.Command)) replaced.Add(index);
        }
        foreach (var index in replaced.List)
            if (IsLastNeeded(asset, asset.serializableControls[index].Command)) return false;
        // Goes from the highest index down, as each removal shifts what follows: of 2 and 5,
        // removing 2 first would move the other to 4.
        for (var i = replaced.List.Count - 1; i >= 0; i--) asset.serializableControls.RemoveAt(replaced.List[i]);
        asset.serializableControls.Add(control);
        asset.serializableControls = [.. asset.serializableControls
            .OrderBy(static c => c.Command)
            .ThenBy(static c => c.ShortName, StringComparer.InvariantCulture)];
        asset.MappingChangeCount++;
        return true;
    }

    /// <summary>
    /// Null means that nothing was removed: no such binding, or the last key of a command that
    /// needs one.
    /// </summary>
    public U? RemoveMapping(C controller, ZelkCommands command, K key)
    {
        var asset = GetOrCreateUserMapping(controller);
        var index = IndexOf(asset, command, key);
        if (index < 0 || IsLastNeeded(asset, command)) return null;
        var removed = asset.serializableControls[index];
        asset.serializableControls.RemoveAt(index);
        asset.MappingChangeCount++;
        return removed;
    }

    public bool ModifyMapping(C controller, ZelkCommands command, K key)
    {
        var asset = GetOrCreateUserMapping(controller);
        var index = IndexOf(asset, command, key);
        if (index < 0) return false;
        // Rebuilt from the key in the same place, so the sorted order holds and no check for a
        // last key is needed.
        asset.serializableControls[index] = CreateControlFromKey(command, key);
        asset.MappingChangeCount++;
        return true;
    }

    public bool ResetMappingsToDefaults(C controller)
    {
        if (GetUserMappingForController(controller) is not { } asset) return false;
        userMappingAssets.Remove(asset);
        // AddAllMappingsToController only adds, so the old keys must go first. Without a default
        // the controller is left with none.
        controller.RemoveAllMappings();
        GetDefaultMappingForController(controller)?.AddAllMappingsToController(controller);
        return true;
    }

    /// <summary>The player's own copy of what the controller does by default.</summary>
    protected virtual M CreateCustomMapping(C controller)
    {
        // The detour through JSON gives the player a separate asset, so that edits do not reach
        // the game's own.
        var asset = DataAsset.Create<M>();
        if (GetDefaultMappingForController(controller) is { } original)
            ObjectJson.Overwrite(ObjectJson.ToJson(original), asset);
        // Must follow the overwrite, which brings the default's id. A null or 0 keeps that one.
        if (controller.InitialPlayerId > 0) asset.defaultPlayerId = controller.InitialPlayerId.Value;
        userMappingAssets.Add(asset);
        return asset;
    }

    /// <summary>
    /// The copy is stored before an edit is judged, so it exists even after a refused one.
    /// </summary>
    private M GetOrCreateUserMapping(C controller) =>
        GetUserMappingForController(controller) ?? CreateCustomMapping(controller);

    private static int IndexOf(M asset, ZelkCommands command, K key) =>
        asset.serializableControls.FindIndex(c => c.Command == command && c.IsTheSameAsKey(key));

    private static bool IsLastNeeded(M asset, ZelkCommands command) =>
        InputMapping.NeverWithoutKey.Contains(command) && asset.serializableControls.Count(c => c.Command == command) == 1;

    private static bool AreExclusive(ZelkCommands a, ZelkCommands b)
    {
        foreach (var set in InputMapping.MutuallyExclusiveMappings)
            if (set.Contains(a) && set.Contains(b)) return true;
        return false;
    }
}
