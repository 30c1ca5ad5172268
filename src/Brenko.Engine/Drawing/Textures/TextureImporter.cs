namespace Brenko.Engine;

/// <summary>Makes textures of PNG and JPEG files. Beside the file may stand how it is to be read.</summary>
internal sealed class TextureImporter : ContentImporter
{
    public override Type AssetType => typeof(Texture);

    public override object Decode(ContentFile file) =>
        new Decoded(PictureData.Decode(file.ReadBytes()).Shrink(PictureData.LongestUsefulSide), file.ReadSettings(new TextureSettings()));

    public override EngineObject Make(object decoded)
    {
        var (picture, settings) = (Decoded)decoded;
        var texture = new Texture(
            picture.Width, picture.Height, settings.isData ? TextureFormat.Data : TextureFormat.Color, settings.mipmaps)
        {
            FilterMode = settings.filterMode,
            WrapMode = settings.wrapMode,
        };
        texture.SetPixels(picture.Pixels);
        return texture;
    }

    private sealed record Decoded(PictureData Picture, TextureSettings Settings);

    private sealed class TextureSettings
    {
        /// <summary>The file holds numbers, not colours.</summary>
        public bool isData;
        public bool mipmaps = true;
        public FilterMode filterMode;
        public WrapMode wrapMode;
    }
}
