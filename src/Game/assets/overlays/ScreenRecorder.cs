namespace Vandrix;

/// <summary>The settings of a recorder, which records nothing.</summary>
public sealed class ScreenRecorder : Component
{
    public int framerate = 30, superSize, frameCount;
    public bool autoRecord, recording;
    public string startDateTime = "";
}
