/*
 * Gives configs and config ids short forms, so that callers need not look up the config set
 * themselves. Equip and IsEquipped pass the id on to the set that GetConfigSet names, and without
 * a set the one does nothing and the other answers false.
 */
namespace GameSystems.ItemConfig;

public static class IConfigIdExtensions
{
    public static string? GetIdOrDefault(this IdentifiableConfigBase? config) => config.Alive()?.id;

    public static WheelVisualConfigId GetConfigId(this WheelVisualConfig? config) => new(config.GetIdOrDefault());

    public static TrackSkinConfigId GetConfigId(this TrackSkinConfig? config) => new(config.GetIdOrDefault());

    public static TrackEdgeConfigId GetConfigId(this TrackEdgeConfig? config) => new(config.GetIdOrDefault());

    public static TrackEdgeMaterialConfigId GetConfigId(this TrackEdgeMaterialConfig? config) => new(config.GetIdOrDefault());

    /// <summary>
    /// The struct constraint on T lets the interface members be called without boxing the id.
    /// </summary>
    public static void Equip<T>(this T configId, int profile, string? forSlot) where T : struct, IConfigId =>
        configId.GetConfigSet()?.Equip(profile, configId.ID, forSlot);

    public static bool IsEquipped<T>(this T configId, int profile, string? forSlot) where T : struct, IConfigId =>
        configId.GetConfigSet()?.IsEquipped(profile, configId.ID, forSlot) ?? false;
}
