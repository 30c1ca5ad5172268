/*
 * Draws a camera into a 22 by 6 texture, reads the pixels back and passes them to
 * PlayerServiceManager. Instance makes the one component from the template in the RGBSystem
 * settings. Create leaves renderOnUpdate off, so a picture comes when a caller uses
 * GenerateNewKeyboardRT, or in OnUpdate if that flag is turned on later. The texture is made for
 * the first picture and lives until OnDisable.
 */
namespace Zelk.Rendering;

/// <summary>Draws the picture that lit keyboards show, one pixel for each light, and hands it on.</summary>
public sealed class RgbRT : Behaviour
{
    public const int width = 22, height = 6;

    /// <summary>Nothing else is near.</summary>
    private const float FarAway = 1_000_000f;

    private static RgbRT? s_instance;

    public Animator? scratchAnimator, leftSpinAnimator, rightSpinAnimator, redNoteAnimator, blueNoteAnimator, beatAnimator;
    public bool renderOnUpdate;
    public Camera? renderCamera;
    public bool disabled;

    private readonly Color[] colors = new Color[width * height];
    [NotStored] private RenderTexture? tempTex;
    /// <summary>
    /// Starts below zero so that the first call passes the time check even at time 0.
    /// </summary>
    [NotStored] private float lastRender = -1f;

    /// <summary>Seconds between two pictures.</summary>
    private const float renderRate = 1f / 30f;

    static RgbRT() => StaticState.OnReset(static () => s_instance = null);

    /// <summary>Made when it is first asked for; none without the system that drives it.</summary>
    public static RgbRT? Instance => s_instance.Alive() ?? (RGBSystem.Settings is { } settings ? s_instance = Create(settings) : null);

    public static bool IsWanted => (PlayerServiceManagerData.Instance?.EnablePeripheralRgb).GetValue() > 0;

    /// <param name="camera">Without one, that of the figures.</param>
    public void GenerateNewKeyboardRT(Camera? camera)
    {
        if (disabled || !IsWanted || Clock.UnscaledTime < lastRender + renderRate) return;
        // Noted before the checks below, so an attempt that ends for want of a service, a camera
        // or a window also waits a thirtieth of a second.
        lastRender = Clock.UnscaledTime;
        if (PlayerServiceManager.Instance is not { IsRgbInitialised: true } services) return;
        if ((camera ?? renderCamera).Alive() is not { } eye || !Window.CanDraw) return;
        tempTex ??= new RenderTexture(width, height, hasDepth: true);
        RenderPipeline.DrawNow(eye, tempTex);
        var pixels = tempTex.ReadPixels();
        for (var i = 0; i < colors.Length; i++) colors[i] = pixels[i];
        // The 132 colours are one flat run; the width tells where a row ends.
        services.SetRgbFromColors(colors, width);
    }

    protected override void OnUpdate()
    {
        if (renderOnUpdate) GenerateNewKeyboardRT(null);
    }

    protected override void OnDisable()
    {
        Destroy(tempTex);
        // Cleared so that the next picture makes a new texture.
        tempTex = null;
    }

    private static RgbRT Create(RGBSystemSettings settings)
    {
        if (settings.rgbKeyboardTemplate.Alive() is not { } template)
        {
            var none = new SceneObject("RgbRT").Add<RgbRT>();
            // A component that draws nothing still fills s_instance, so later requests don't run
            // Create again.
            none.disabled = true;
            return none;
        }
        var rig = SceneObject.Instantiate(template);
        rig.Transform.Position += new Vector3(FarAway, 0f, 0f);
        var lights = rig.FindInDescendants<RgbRT>(inactiveToo: true) ?? rig.Add<RgbRT>();
        lights.renderOnUpdate = false;
        lights.renderCamera.Alive()?.SceneObject.SetActive(false);
        return lights;
    }
}
