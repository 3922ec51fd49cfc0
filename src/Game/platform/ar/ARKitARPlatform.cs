namespace Vandrix;

/// <summary>The platform whose service comes with the system: it is there or not, and its first picture ends the start.</summary>
public sealed class ARKitARPlatform : AnchoredPlatform
{
    public static ARKitARPlatform Create() => Create<ARKitARPlatform>();

    public override void Initialize()
    {
        Status = ARStatus.Initializing;
        if (SimulatedArSession.CheckAvailability() == ArAvailability.Installed) CreateSession();
        else Fail(ARErrorType.NotSupported);
    }

    protected override bool UpdateLifecycle()
    {
        switch (Session!.State)
        {
            case ArSessionState.Initializing: return false;
            case ArSessionState.FatalError: Fail(ARErrorType.ETC); return false;
            case ArSessionState.CameraNotPermitted: Fail(ARErrorType.CameraNotPermitted); return false;
        }
        if (Status == ARStatus.Initializing) Status = ARStatus.SearchingSurface;
        return true;
    }
}
