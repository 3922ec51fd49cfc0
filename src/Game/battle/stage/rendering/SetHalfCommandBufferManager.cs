namespace Vandrix;

/// <summary>Counts what needs a copy of the picture.</summary>
public sealed class SetHalfCommandBufferManager : Singleton<SetHalfCommandBufferManager>
{
    private int m_distortionObjectCount;

    public static int DistortionObjectCount
    {
        get => IsValid ? Instance.m_distortionObjectCount : 0;
        set
        {
            if (IsValid) Instance.m_distortionObjectCount = value;
        }
    }
}
