/*
 * Adds m_speed to the sky material's rotation after each pause, until the material is gone.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Turns the sky in small steps.</summary>
public sealed class KyRotateSkyBox : Component
{
    private static readonly int rotationID = Shader.PropertyId("_Rotation");

    public Material? m_mat;

    /// <summary>Degrees for each step, and the seconds between two.</summary>
    public float m_speed = 0.1f, m_waitTime = 0.1f;

    protected override IEnumerator StartRoutineStep()
    {
        // Made once, so a later change of m_waitTime has no effect, while m_speed is read at each
        // step.
        var pause = new WaitSeconds(m_waitTime);
        while (m_mat != null)
        {
            float curRotation = m_mat.GetFloat(rotationID);
            // At 359.95 with a step of 0.1 it restarts from 0 and writes 0.1.
            if (curRotation + m_speed >= 360) curRotation = 0;
            else if (curRotation + m_speed <= 0) curRotation = 360;
            m_mat.SetFloat(rotationID, curRotation + m_speed);
            yield return pause;
        }
    }
}
