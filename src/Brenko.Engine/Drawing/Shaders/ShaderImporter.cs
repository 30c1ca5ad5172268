/*
 * Reads a shader file into its text, includes and all, then makes a Shader of it.
 */
namespace Brenko.Engine;

internal sealed class ShaderImporter : ContentImporter
{
    public override Type AssetType => typeof(Shader);

    public override object Decode(ContentFile file) => new ShaderSource(file.Path);

    public override EngineObject Make(object decoded) => new Shader((ShaderSource)decoded);
}
