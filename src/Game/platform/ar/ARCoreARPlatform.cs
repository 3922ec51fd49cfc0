/*
 * Starts the AR session after asking whether its service is installed and, if need be, having it
 * installed. Initialize asks, and UpdateLifecycle, which the base runs in each frame while the
 * status is neither None nor Error, takes the answers and turns the session's state into a status.
 * Each answer is kept in a nullable field and cleared when it is taken.
 */
namespace Vandrix;

/// <summary>The platform whose service may have to be installed first, and is asked for its state in every frame.</summary>
public sealed class ARCoreARPlatform : AnchoredPlatform
{
    /// <summary>The answers that are on their way.</summary>
    private ArAvailability? apkAvailabilityTask;
    private bool? apkInstallTask;

    public static ARCoreARPlatform Create() => Create<ARCoreARPlatform>();

    public override void Initialize()
    {
        Status = ARStatus.Initializing;
        apkAvailabilityTask = SimulatedArSession.CheckAvailability();
        apkInstallTask = null;
    }

    protected override bool UpdateLifecycle()
    {
        // Looked at before the availability, so an installation that TakeAvailability starts is
        // taken in the next frame.
        if (apkInstallTask is { } isInstalled) TakeInstallation(isInstalled);
        if (apkAvailabilityTask is { } availability) TakeAvailability(availability);
        if (Session == null) return false;
        switch (Session.State)
        {
            case ArSessionState.Initializing: Status = ARStatus.Initializing; return false;
            case ArSessionState.FatalError: Fail(ARErrorType.ETC); return false;
            case ArSessionState.CameraNotPermitted: Fail(ARErrorType.CameraNotPermitted); return false;
        }
        // Only a status of Initializing is moved on, so that a search or an anchor is not reset in
        // each frame.
        if (Status == ARStatus.Initializing) Status = ARStatus.SearchingSurface;
        return true;
    }

    private void TakeAvailability(ArAvailability availability)
    {
        apkAvailabilityTask = null;
        switch (availability)
        {
            case ArAvailability.Installed: CreateSession(); break;
            case ArAvailability.NotInstalled: apkInstallTask = SimulatedArSession.Install(); break;
            case ArAvailability.NotCapable: Fail(ARErrorType.NotSupported); break;
            default: Fail(ARErrorType.DependencyNotInstalled); break;
        }
    }

    private void TakeInstallation(bool isInstalled)
    {
        apkInstallTask = null;
        if (isInstalled) CreateSession();
        else Fail(ARErrorType.DependencyNotInstalled);
    }
}
