namespace Zelk.Rendering;

/// <summary>A shader with textures that becomes a material when it is first used.</summary>
public struct ShaderAsMaterial
{
    public struct TextureProperty
    {
        public string name;
        public Texture? texture;
    }

    public Shader? shader;
    public TextureProperty[]? textures;

    private Material? m_instance;
    private bool m_hasCreatedInstance;

    /// <summary>None without a shader, also when one is given later.</summary>
    public Material? materialInstance
    {
        get
        {
            if (m_hasCreatedInstance)
                return m_instance;
            m_hasCreatedInstance = true;
            if (!shader.IsAlive())
                return null;
            m_instance = new Material(shader);
            foreach (var property in textures ?? [])
                m_instance.SetTexture(ShaderIds.Of(property.name), property.texture);
            return m_instance;
        }
    }
}
