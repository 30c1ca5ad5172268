/*
 * Makes the card ready for a draw with a material. Use activates the material's shader variant,
 * sets depth test, culling and blending, and then gives each uniform of the variant its value.
 * Matrices and screen size come from the static fields, which callers set before Use and which
 * hold until changed. Other values are looked up by Find, from the most particular source to the
 * most general.
 */
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>Prepares the graphics card for one draw: program, state, and every value that the program asks for.</summary>
internal static class Gpu
{
    private static readonly int ObjectToWorldId = ShaderIds.Of("_ObjectToWorld");
    private static readonly int ViewProjectionId = ShaderIds.Of("_ViewProjection");
    private static readonly int ScreenSizeId = ShaderIds.Of("_ScreenSize");

    public static Mat4 ObjectToWorld = Mat4.Identity;
    public static Mat4 ViewProjection = Mat4.Identity;
    public static Vector2 ScreenSize;

    /// <returns>False when the material cannot draw.</returns>
    /// <param name="mainTexture">Takes the place of the material's own.</param>
    public static bool Use(GL gl, Material material, PropertyBlock? block = null, Texture? mainTexture = null)
    {
        // Returns before anything is sent to the card, so the former program and state still stand
        // and the caller must skip its draw.
        if (material.Variant is not { } variant) return false;
        variant.Use();
        SetState(gl, variant.Shader);
        foreach (ref readonly var uniform in variant.Uniforms.AsSpan()) Set(gl, uniform, material, block, mainTexture);
        return true;
    }

    /// <summary>
    /// With a source alpha of 0.25, Add gives 0.25 of the source plus all of what is there; the
    /// other modes keep only 0.75 of that. The factors are set even without blending, where they
    /// have no effect.
    /// </summary>
    private static void SetState(GL gl, Shader shader)
    {
        Switch(gl, EnableCap.DepthTest, shader.TestsDepth);
        Switch(gl, EnableCap.CullFace, shader.Culls);
        Switch(gl, EnableCap.Blend, shader.Blend != Shader.Blending.None);
        // What is seen through stays in the alpha of the picture, for pictures that are drawn into others.
        gl.BlendFuncSeparate(BlendingFactor.SrcAlpha,
            shader.Blend == Shader.Blending.Add ? BlendingFactor.One : BlendingFactor.OneMinusSrcAlpha,
            BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }

    private static void Switch(GL gl, EnableCap what, bool on)
    {
        if (on) gl.Enable(what);
        else gl.Disable(what);
    }

    /// <summary>
    /// Matrices and samplers are finished in the first switch. Numbers go on to the second, and a
    /// type that neither names is left as it is.
    /// </summary>
    private static unsafe void Set(GL gl, in ShaderVariant.Uniform uniform, Material material, PropertyBlock? block, Texture? mainTexture)
    {
        switch (uniform.Type)
        {
            case UniformType.FloatMat4:
                // Only these two ids are known here. Any other matrix gets identity, without a
                // look at block or material.
                var matrix = uniform.Id == ObjectToWorldId ? ObjectToWorld : uniform.Id == ViewProjectionId ? ViewProjection : Mat4.Identity;
                gl.UniformMatrix4(uniform.Location, 1, false, (float*)&matrix);
                return;
            case UniformType.Sampler2D:
                // The texture given to Use wins even over the block's. When nothing is found,
                // white is bound, which leaves a shader's tint unchanged when multiplied.
                var texture = uniform.Id == Material.MainTextureId && mainTexture is not null
                    ? mainTexture
                    : (Find(uniform.Id, material, block).Object as Texture).Alive();
                (texture ?? Texture.White).Bind(gl, uniform.Unit);
                return;
            case UniformType.SamplerBuffer:
                (Find(uniform.Id, material, block).Object as GpuBuffer).Alive()?.Bind(gl, uniform.Unit);
                return;
        }
        // The screen size is taken before the lookup, so no block or material can replace it.
        var value = uniform.Id == ScreenSizeId ? new PropertyValue(new Vector4(ScreenSize, 0f, 0f)) : Find(uniform.Id, material, block);
        // Colours are turned into linear light here, just before upload; plain vectors go as they
        // are.
        var v = value.IsColor ? (Vector4)((Color)value.Numbers).ToLinear() : value.Numbers;
        switch (uniform.Type)
        {
            case UniformType.Float: gl.Uniform1(uniform.Location, v.X); break;
            // Whole numbers are kept as floats, so 2.9999 must become 3, where a cast would give
            // 2.
            case UniformType.Int: gl.Uniform1(uniform.Location, Numbers.RoundToInt(v.X)); break;
            case UniformType.FloatVec2: gl.Uniform2(uniform.Location, v.X, v.Y); break;
            case UniformType.FloatVec3: gl.Uniform3(uniform.Location, v.X, v.Y, v.Z); break;
            case UniformType.FloatVec4: gl.Uniform4(uniform.Location, v.X, v.Y, v.Z, v.W); break;
        }
    }

    /// <summary>The draw's own value, else the material's, else the one for all, else the shader's first.</summary>
    private static PropertyValue Find(int id, Material material, PropertyBlock? block)
    {
        if (block is not null && block.TryGet(id, out var value)) return value;
        if (material.TryGet(id, out value) || ShaderGlobals.TryGet(id, out value)) return value;
        // A property known nowhere yields zeros and no object, which is how a sampler comes to its
        // white texture.
        return material.Shader!.DefaultOf(id) ?? default;
    }
}
