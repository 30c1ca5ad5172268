namespace GameSystems.ItemConfig;

public static class IConfigIdExtensions
{
    public static string? GetIdOrDefault(this IdentifiableConfigBase? config) => config.Alive()?.id;

    public static void Equip<T>(this T configId, int profile, string? forSlot) where T : struct, IConfigId =>
        configId.GetConfigSet()?.Equip(profile, configId.ID, forSlot);

    public static bool IsEquipped<T>(this T configId, int profile, string? forSlot) where T : struct, IConfigId =>
        configId.GetConfigSet()?.IsEquipped(profile, configId.ID, forSlot) ?? false;
}
