/*
 * Shares one rendered live object among the texts that show it: the first text registers this
 * usage as a target of the texture handle, and the last to leave removes it.
 */
namespace Zelk.UI;

public partial class CustomTextHelper
{
    /// <summary>The texts that show one live object. It is drawn as large as the largest of them needs it.</summary>
    public sealed class SpriteUsage(int spriteIndex) : IRenderableFromRenderTexture
    {
        private const int SmallestResolution = 24;

        private readonly HashSet<CustomTextHelper> _usedByTexts = [];
        private ObjectRenderedToTextureHandle? _textureHandle;

        public int PreferredResolution
        {
            get
            {
                // Wanted sizes of 16 and 40 give 40; a lone 16 gives the minimum of 24.
                var largest = SmallestResolution;
                for (var i = 0; i < TextsWithRenderedSprites.Length; i++)
                    largest = Math.Max(largest, TextsWithRenderedSprites[i].PreferredSizeForSprite(spriteIndex));
                return largest;
            }
        }

        public void AddReference(CustomTextHelper text)
        {
            // Read before the text is added, as afterwards the count is never zero.
            var isFirst = _usedByTexts.Count == 0;
            _usedByTexts.Add(text);
            _textureHandle ??= SceneObjectsToRenderTexture.Instance?.GetOrAddUniqueRenderHandleForSpriteIndex(spriteIndex);
            if (isFirst)
                _textureHandle?.AddTarget(this);
        }

        public void Release(CustomTextHelper text)
        {
            // The handle is kept after the last text leaves, so a later first text registers with
            // the same one.
            _usedByTexts.Remove(text);
            if (_usedByTexts.Count == 0)
                _textureHandle?.RemoveTarget(this);
        }

        /// <summary>Texts are told together, once a frame.</summary>
        public void PrepareForHandle(ObjectRenderedToTextureHandle? handle)
        {
        }
    }
}
