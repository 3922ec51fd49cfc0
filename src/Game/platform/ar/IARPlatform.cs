namespace Vandrix;

/// <summary>How far the search for a surface has come. While it waits for an anchor, one lies under the middle of the screen.</summary>
public enum ARStatus { None, Initializing, Error, SearchingSurface, WaitingAnchor, Tracking }

/// <summary>Why there is no augmented reality.</summary>
public enum ARErrorType { None, NotSupported, CameraNotPermitted, DependencyNotInstalled, ETC }

/// <summary>Works out where the device stands in a world that is anchored on a real surface.</summary>
public interface IARPlatform : IDisposable
{
    ARStatus Status { get; }
    ARErrorType ErrorType { get; }

    /// <summary>How the watcher has turned the world, and how many of its units make a real metre.</summary>
    Quaternion WorldRotation { get; set; }
    Vector3 WorldScale { get; set; }

    /// <summary>The device's camera in the world.</summary>
    Vector3 RelativeCameraPosition { get; }
    Quaternion RelativeCameraRotation { get; }
    float CameraFieldOfView { get; }

    /// <summary>Real metres to the surface when it was last hit; 0 before that.</summary>
    float InitialAnchorCameraDistance { get; }

    void Initialize();

    /// <summary>Drops the anchor and searches anew.</summary>
    void Restart();

    /// <summary>The anchor is made where the surface is hit next.</summary>
    void CreateAnchor();

    /// <summary>The world follows a finger over the surface.</summary>
    void MoveAnchor(Vector2 screenFrom, Vector2 screenTo);

    /// <summary>The anchor's plane lies under the middle of the screen.</summary>
    bool IsRaycastedPlaneExists();
}
