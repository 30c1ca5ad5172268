/*
 * Holds the tuning of touch points, rays, the touch plane and the tutorial, with small lookups
 * that turn a state into the values to show. GetAmounts sends the time since a press through a
 * curve and passes the result to two AmountFromTap values. GetConfig and GetConfigForState choose
 * an entry by hand mode or tutorial step. The lookups change nothing, and their callers must
 * expect null or an empty struct where no entry fits.
 */
namespace Zelk.XR;

/// <summary>What the player sees at the hands, and how the tutorial goes on.</summary>
public sealed partial class XRSystemSettings
{
    public sealed class UIRaycastSettings
    {
        public float detectionPointDistance = 1.5f;
        public float timeTillUsableAfterStickMovement = 1f;
        public float increaseWithMovementScale = 2.5f;
        public float decreaseWithTimeScale = 1.5f;
    }

    public struct TouchPlaneRenderingConfig
    {
        public FloatRange angleRange;
        public float gridAngleRange;
        public float topLineSize;
        public float bottomLineMinSize;
        public Curve? onCurve;
        public AmountFromTap intensity;
        public AmountFromTap alpha;

        public readonly (float alpha, float intensity) GetAmounts(bool isPressed, float timeSincePressed)
        {
            // The -1 selects offAmount in both values. A press without a curve counts as 0 and
            // gives the lower end of onAmount; a curve that dips below 0 would look like no press.
            var amount = isPressed ? onCurve?.Evaluate(timeSincePressed) ?? 0f : -1f;
            return (alpha.GetValue(amount), intensity.GetValue(amount));
        }
    }

    public struct AmountFromTap
    {
        public float offAmount;
        /// <summary>
        /// Runs from min at 0 to max at 1, and t is held at 1 beyond that: with 2 to 6, a t of 0.25
        /// gives 3.
        /// </summary>
        public FloatRange onAmount;

        /// <summary>Below 0 nothing is pressed.</summary>
        public readonly float GetValue(float t) =>
            t < 0f ? offAmount : MathUtils.LerpClamped(onAmount.min, onAmount.max, t.Clamp01());
    }

    /// <summary>
    /// The two configs derived from this one start with these same defaults, so a change here
    /// reaches the wheel, the beat and their end points alike.
    /// </summary>
    public class TouchPointConfig
    {
        public float pointActiveScale = 0.2f;
        public Vector3 pointsScale = new(0.1f);
        public FloatRange scaleWhenTouchingDistanceRange = new(0f, 0.5f);
        public FloatRange scaleWhenTouchingRange = new(2f, 3f);
    }

    public sealed class WheelTouchPointConfig : TouchPointConfig
    {
        public float connectionQuadMinSize = 0.025f;
        public RayVisualState rayOff;
        public RayVisualState rayOn;
        public float pullVisualToWheelAmount = 5f;
        public float pointInset = 0.015f;
    }

    public struct RayVisualState
    {
        public float length;
        public Curve? alphaOverTime;
        public Gradient? colorOverRay;
    }

    public sealed class EndPointVisualConfig : TouchPointConfig
    {
        public Material[] materials = [];
        public Mesh? topCursor;
        public Mesh? bottomCursor;
    }

    public sealed class EndPointVisuals
    {
        public float beatAnglePosition;
        public EndPointVisualConfig? beat;
        public EndPointVisualConfig? wheel;

        /// <summary>
        /// Null means either a hand mode without a visual of its own or a config that was not set.
        /// </summary>
        public EndPointVisualConfig? GetConfig(XRHandMode handMode) => handMode switch
        {
            XRHandMode.WheelMove => wheel,
            XRHandMode.Beat => beat,
            _ => null,
        };
    }

    public sealed class TutorialConfig
    {
        public float tutorialVisualScale;
        public Pose tutorialVisualOffset;
        public ConfigForStateForState[] configsForStateForState = [];
        public float transitionLength = 0.5f;

        /// <summary>
        /// The first match wins, so a second entry for the same state is never reached. Without a
        /// match the result is all zeros: both states are None, the requirements are 0 and there is
        /// no translation.
        /// </summary>
        public ConfigForStateForState GetConfigForState(XRTutorialState.State state)
        {
            foreach (var config in configsForStateForState)
                if (config.forState == state) return config;
            return default;
        }
    }

    /// <summary>What the player has to do in one step of the tutorial, and which step follows.</summary>
    public struct ConfigForStateForState
    {
        public XRTutorialState.State forState;
        public XRTutorialState.State nextState;
        public int counterRequirement;
        public float requirementAmount;
        public float requirementMinTime;
        public float reductionTime;
        public TranslationReference? translation;
    }
}
