/*
 * Moves its transform round the pose that it had at creation, by the sum of smooth noise, a jolt
 * and a jump ahead. Each frame UpdateKicks first takes the requests that others left in
 * damageShake and hitZoom, then the frequencies and amounts ease towards the public values, and
 * Move and Turn write the pose. Timed shakes call Shake anew in each frame, which keeps the jolt
 * at full strength; once they stop, it dies away.
 */
namespace Vandrix;

/// <summary>Lets a camera sway as in a hand, and jolts it at blows.</summary>
public sealed class JitterMotion : Component
{
    public float positionFrequency = 0.2f, rotationFrequency = 0.2f;

    /// <summary>In metres and degrees.</summary>
    public float positionAmount = 0.05f, rotationAmount = 0.5f;
    public Vector3 positionComponents = new(1, 1, 0), rotationComponents = new(1, 1, 0);
    public int positionOctave = 4, rotationOctave = 4;

    /// <summary>The rate at which the sway follows a change of the values above.</summary>
    public float jitterCompParam = 2;

    /// <summary>Requests, taken in the next frame: a jolt in any direction, and a jump ahead.</summary>
    public bool damageShake, hitZoom;

    /// <summary>The strength of the next jolt, how much of it moves and turns, and the rate at which it dies away.</summary>
    public float coefShakeIntensity = 0.1f, shakePosRatio = 1, shakeRotRatio = 1, shakeCompParam = 1;

    /// <summary>Timed shakes note here how they fade; the jolt goes by its own rate.</summary>
    public float shakeDecay;
    public float zoomIntensity = 1, zoomCompParam = 2;

    /// <summary>
    /// The first three are for the axes of position, the last three for rotation. Each is the
    /// direction in which one axis walks through the noise, so the axes don't move alike.
    /// </summary>
    private readonly Vector2[] noiseVectors = new Vector2[6];
    private float positionFrequencyUpdate, rotationFrequencyUpdate, positionAmountUpdate, rotationAmountUpdate;
    private float timePosition, timeRotation;
    private Vector3 initialPosition;
    private Quaternion initialRotation;
    private float shakePosIntensity, shakeRotIntensity, zoomPos;
    private Vector3 shakePosition, shakeRotation;

    protected override void CreationStep()
    {
        (positionFrequencyUpdate, rotationFrequencyUpdate) = (positionFrequency, rotationFrequency);
        (positionAmountUpdate, rotationAmountUpdate) = (positionAmount, rotationAmount);
        timePosition = Randoms.Range(0f, 10);
        timeRotation = Randoms.Range(0f, 10);
        for (int i = 0; i < noiseVectors.Length; i++)
        {
            float angle = Randoms.Range(0, MathF.Tau);
            noiseVectors[i] = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        }
        (initialPosition, initialRotation) = (Transform.LocalPosition, Transform.LocalRotation);
    }

    protected override void FrameStep()
    {
        // Unscaled time, so the sway goes on in slow motion; the cap keeps a long hitch to one
        // second's worth.
        float dt = MathF.Min(1, KyGameTimer.System.unscaledDeltaTime);
        UpdateKicks(dt);
        positionFrequencyUpdate = Approach(positionFrequencyUpdate, positionFrequency, jitterCompParam, dt);
        rotationFrequencyUpdate = Approach(rotationFrequencyUpdate, rotationFrequency, jitterCompParam, dt);
        positionAmountUpdate = Approach(positionAmountUpdate, positionAmount, jitterCompParam, dt);
        rotationAmountUpdate = Approach(rotationAmountUpdate, rotationAmount, jitterCompParam, dt);
        timePosition += dt * positionFrequencyUpdate;
        timeRotation += dt * rotationFrequencyUpdate;
        Move(dt);
        Turn(dt);
    }

    /// <summary>One frame of a shake that lasts. While the battle stands still, so does the picture.</summary>
    public void Shake(float power)
    {
        // The value stays after the shake, so later jolts use it too until the player camera's
        // defaults are put back.
        coefShakeIntensity = power;
        shakeDecay = 0;
        if (KyGameTimer.Game.deltaTime > 0) damageShake = true;
    }

    /// <summary>
    /// Covers a share of the gap: with a rate of 2 and a step of 0.05 seconds, a tenth of it.
    /// </summary>
    private static float Approach(float now, float goal, float rate, float dt) => Maths.Lerp(now, goal, rate * dt);

    private static float Fractal(Vector2 point, int octaves)
    {
        float sum = 0, weight = 1;
        for (int i = 0; i < octaves; i++)
        {
            // Half is taken off so that the noise swings both ways. Each octave is twice as fine
            // and half as strong: four of them weigh 1 + 0.5 + 0.25 + 0.125 = 1.875 together.
            sum += weight * (Maths.Noise(point.X, point.Y) - 0.5f);
            point *= 2;
            weight /= 2;
        }
        return sum;
    }

    private Vector3 Noise(int first, float time, int octaves) => new(
        Fractal(noiseVectors[first] * time, octaves),
        Fractal(noiseVectors[first + 1] * time, octaves),
        Fractal(noiseVectors[first + 2] * time, octaves));

    private void UpdateKicks(float dt)
    {
        if (damageShake)
        {
            // A new jolt replaces the old one and doesn't add to it; its direction and strength
            // are drawn anew.
            shakePosIntensity = shakePosRatio * coefShakeIntensity;
            shakeRotIntensity = shakeRotRatio * coefShakeIntensity;
            shakePosition = Randoms.InsideUnitSphere;
            shakeRotation = Randoms.InsideUnitSphere;
        }
        else
        {
            shakePosIntensity = Approach(shakePosIntensity, 0, shakeCompParam, dt);
            shakeRotIntensity = Approach(shakeRotIntensity, 0, shakeCompParam, dt);
        }
        zoomPos = hitZoom ? zoomIntensity : Approach(zoomPos, 0, zoomCompParam, dt);
        // Cleared here, so a request counts once, however often it was made in the frame.
        damageShake = hitZoom = false;
    }

    private void Move(float dt)
    {
        // Below this the sway is off and the camera eases home, with the amount as its rate. The
        // eased amount is put to 0, so the sway grows from nothing when a frequency comes back.
        if (positionFrequency < float.Epsilon)
        {
            Transform.LocalPosition = KyGameUtility.CalcInterpolation(Transform.LocalPosition, initialPosition, positionAmount, dt, 0);
            positionAmountUpdate = 0;
        }
        else if (positionAmountUpdate != 0)
        {
            Vector3 sway = Noise(0, timePosition, positionOctave) * positionComponents * (positionAmountUpdate * 2);
            Transform.LocalPosition = initialPosition + sway + shakePosition * MathF.Max(0, shakePosIntensity) + Vector3.UnitZ * zoomPos;
        }
    }

    private void Turn(float dt)
    {
        if (rotationFrequency < float.Epsilon)
        {
            Transform.LocalRotation = KyGameUtility.CalcInterpolation(Transform.LocalRotation, initialRotation, rotationAmount, dt);
            rotationAmountUpdate = 0;
        }
        else if (rotationAmountUpdate != 0)
        {
            Vector3 sway = Noise(3, timeRotation, rotationOctave) * rotationComponents * (rotationAmountUpdate * 2);
            // The initial rotation stands on the right and is applied first, so the sway turns
            // about the parent's axes.
            Transform.LocalRotation = Maths.Euler(sway + shakeRotation * MathF.Max(0, shakeRotIntensity)) * initialRotation;
        }
    }
}
