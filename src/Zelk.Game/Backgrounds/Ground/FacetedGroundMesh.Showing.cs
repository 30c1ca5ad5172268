/*
 * Writes the current look and the travelled distance into the ground's material each time
 * ShowGround runs. ShowGround first passes the layer's blend to ShowColouring and the mesh's scale
 * to ShowHeightMap. It then moves the ground in whole steps, gives the shader both the exact
 * distance and the stepped one, and marks the mesh as used.
 */
namespace Zelk.Backgrounds;

/// <summary>Tells the shader how the ground looks and how far the player has come.</summary>
public sealed partial class FacetedGroundMesh
{
    private static readonly int HeightMap2StId = ShaderIds.Of("_HeightMap2_ST"),
        HeightMap2Id = ShaderIds.Of("_HeightMap2");
    private static readonly int LerpToBAmountId = ShaderIds.Of("_LerpToBAmount");
    private static readonly int HeightScaleId = ShaderIds.Of("_HeightScale"),
        HeightScale2Id = ShaderIds.Of("_HeightScale2");
    private static readonly int HeightOffsetId = ShaderIds.Of("_HeightOffset");
    private static readonly int HeightOffsetOverDistanceId = ShaderIds.Of("_HeightOffsetOverDistance");
    private static readonly int HeightMapId = ShaderIds.Of("_HeightMap"), HeightMapBId = ShaderIds.Of("_HeightMapB");
    private static readonly int HeightMapSpeedId = ShaderIds.Of("_HeightMapSpeed");
    private static readonly int MatCapId = ShaderIds.Of("_MatCapTex"), MatCapBId = ShaderIds.Of("_MatCapTexB");
    private static readonly int MatCap2Id = ShaderIds.Of("_MatCapTex2"), MatCapB2Id = ShaderIds.Of("_MatCapTexB2");
    private static readonly int SpectrumColoursId = ShaderIds.Of("_SpectrumColoursTex");
    private static readonly int SpectrumColoursBId = ShaderIds.Of("_SpectrumColoursTexB");
    private static readonly int ZOffsetId = ShaderIds.Of("_ZOffset"),
        UnwrappedDistanceId = ShaderIds.Of("_UnwrappedDistance");

    private void ShowGround(BackgroundActiveLayer layer, Material material, CachedMesh mesh)
    {
        ShowColouring(material, layer.CurrentVisualBlend);
        ShowHeightMap(material, mesh.Settings.VerticalScale);

        var distance = (Headset?.groundForwardOffset ?? 0f) + layer.CurrentUnwrappedDistance;
        // Two rows at a time, so that shifted rows stay where they are.
        var step = 2f * mesh.Settings.Scale;
        // With a Scale of 2 the step is 4, and a distance of 11 beyond KeptBehind gives 8 until it
        // reaches 12. Floor rounds negative values down, so -1 gives -4.
        var jumped = step * MathF.Floor((distance - KeptBehind) / step);
        material.SetFloat(UnwrappedDistanceId, distance);
        material.SetFloat(ZOffsetId, jumped);
        // VerticalScale turns the jump into a share of the mesh's length: with Scale 2 and CountY
        // 50, a jump of 8 puts the camera at 0.08 + 0.5 = 0.58.
        if (HeightmapCamera.Alive() is { } camera)
            camera.Transform.Position = new Vector3(0f, jumped * mesh.Settings.VerticalScale + 0.5f, 0f);
        // Without this the cache could destroy the mesh while it is still shown.
        mesh.LastUsedOnFrame = Clock.Frame;
        Transform.SetWorldOrientedPoint(new OrientedPoint(new Vector3(0f, 0f, jumped), Quaternion.Identity)
            .WrappedAroundSphere(mesh.Settings.sphereSizeSettings));
    }

    private void ShowColouring(Material material, in FacetedGroundSettingsBlendResult look)
    {
        // An unset side takes the default colouring. If that is missing too, the material keeps
        // the colouring it had.
        var a = look.a.isSet ? look.a : defaultSettings.GetValues();
        var b = look.b.isSet ? look.b : defaultSettings.GetValues();
        if (!a.isSet || !b.isSet) return;
        var curve = GlobalReferences.HasInstance ? GlobalReferences.Instance.easeInOutCurve : null;
        // Building the blend again sorts the sides anew, because a curve can carry t past the
        // middle: 0.4 eased to 0.6 puts b first with t = 0.4. The textures below must therefore
        // come from blend, not from a and b.
        var blend = new FacetedGroundSettingsBlendResult(a, b, curve?.Evaluate(look.t) ?? look.t);
        ref readonly var values = ref blend.values;
        material.SetFloat(LerpToBAmountId, blend.t);
        material.SetFloat(HeightScaleId, values.heightScale);
        material.SetFloat(HeightScale2Id, values.heightScale2);
        material.SetFloat(HeightOffsetId, (Headset?.groundHeightOffset ?? 0f) + values.heightOffset);
        material.SetVector(HeightOffsetOverDistanceId, new Vector4(values.heightOffsetForDistanceRange, 0f));
        var (speed, speedB) = (blend.a.heightMapSpeed, blend.b.heightMapSpeed);
        // X and Y carry the nearer side's speed, Z and W the other's.
        material.SetVector(HeightMapSpeedId, new Vector4(speed, speedB.X, speedB.Y));
        material.SetTexture(HeightMapId, blend.a.heightMap);
        material.SetTexture(HeightMapBId, blend.b.heightMap);
        material.SetTexture(MatCapId, blend.a.matCap);
        material.SetTexture(MatCap2Id, blend.a.matCap2);
        material.SetTexture(MatCapBId, blend.b.matCap);
        material.SetTexture(MatCapB2Id, blend.b.matCap2);
        material.SetTexture(SpectrumColoursId, blend.a.spectrumColouring);
        material.SetTexture(SpectrumColoursBId, blend.b.spectrumColouring);
    }

    private void ShowHeightMap(Material material, float verticalScale)
    {
        // Without a Headset the scale is 1 and the offset 0.
        var size = verticalScale * (Headset?.groundEffectsScale ?? 1f);
        material.SetVector(HeightMap2StId, new Vector4(size, size, 0.5f, Headset?.groundEffectsOffset ?? 0f));
    }
}
