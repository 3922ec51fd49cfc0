namespace Vandrix;

/// <summary>Turns its object once, by chance, up to so many degrees to either side.</summary>
public sealed class KySmRandomRotation : YbComponent
{
    public float m_rotationMaxX, m_rotationMaxY, m_rotationMaxZ;

    protected override void _onStart()
    {
        var most = new Vector3(m_rotationMaxX, m_rotationMaxY, m_rotationMaxZ);
        Transform.Rotate(RandomEx.Range(-most, most));
    }
}
