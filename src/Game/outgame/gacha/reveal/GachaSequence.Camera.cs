/*
 * Lends the scene's camera to the reveal and gives it back as it was. FindCamera picks the camera
 * once, EnableSequenceCamera saves its state and hangs it under the root, and the clips then move
 * it relative to that root. DisableSequenceCamera undoes this and must run while the root still
 * exists. A clip has to be loaded and ready before it is played, faded to or measured.
 */
namespace Vandrix;

// The borrowed camera, and the clips that move it about the root.
public abstract partial class GachaSequence
{
    private const string BackgroundParticle = "Particle System_F";

    /// <summary>Has the camera and a player for its clips. None: that of the scene's main camera.</summary>
    public SceneObject? TargetCameraObject;

    private Camera targetCamera = null!;
    private Transform targetCameraTransform = null!;
    private ClipPlayer targetCameraAnimation = null!;
    private float oldCameraFOV;
    private Vector3 oldCameraPosition;
    private Quaternion oldCameraRotation;
    private Transform? oldCameraParentTransform;
    private bool oldIsBackgroundParticleActive;

    public bool IsCameraAnimationReady(string name) => targetCameraAnimation[name] is not null;

    /// <param name="name">empty: only whether nothing plays</param>
    public bool IsCameraAnimationEnd(string name, float offsetFromEnd) =>
        !targetCameraAnimation.IsPlaying || (targetCameraAnimation[name] is { } clip && clip.Time >= clip.Length - offsetFromEnd);

    /// <summary>
    /// The clip must be loaded; IsCameraAnimationReady tells whether it is.
    /// </summary>
    public float GetCameraAnimationLength(string name) => targetCameraAnimation[name]!.Length;

    protected void EnableSequenceCamera()
    {
        // All is saved before the change of parent, which moves the camera in the world.
        oldCameraFOV = targetCamera.FieldOfView;
        (oldCameraPosition, oldCameraRotation) = (targetCameraTransform.Position, targetCameraTransform.Rotation);
        oldCameraParentTransform = targetCameraTransform.Parent;
        targetCamera.SceneObject.GetOrAddComponent<KyMayaCamera>().Enabled = true;
        // The local pose is kept, not the place in the world, so the clips play around the root.
        targetCameraTransform.SetParent(Root, false);
    }

    protected void DisableSequenceCamera()
    {
        // Stopped first, so that the clip can't write over the restored pose.
        targetCameraAnimation.Stop();
        targetCamera.GetComponent<KyMayaCamera>()!.Enabled = false;
        targetCameraTransform.SetParent(oldCameraParentTransform, true);
        targetCameraTransform.LocalScale = Vector3.One;
        (targetCameraTransform.Position, targetCameraTransform.Rotation) = (oldCameraPosition, oldCameraRotation);
        targetCamera.FieldOfView = oldCameraFOV;
    }

    protected void LoadCameraAnimationAsync(string name)
    {
        // A clip stays with the player once added, so later reveals need no second load.
        if (IsCameraAnimationReady(name)) return;
        YbAssetBundleLoaderEx.LoadAssetAsObservable<AnimationClip>("Camera/" + name, true)
            .Subscribe(clip => targetCameraAnimation.AddClip(clip!, name))
            .BindTo(this);
    }

    protected void SetCameraAnimationSpeed(float value)
    {
        // Reaches the clips loaded so far; PlayCameraAnimation and CrossFadeCameraAnimation set
        // the speed of their own clip again.
        foreach (ClipState clip in targetCameraAnimation.States) clip.Speed = value;
    }

    protected void PlayCameraAnimation(string name, float speed)
    {
        targetCameraAnimation[name]!.Speed = speed;
        targetCameraAnimation.Play(name);
    }

    protected void CrossFadeCameraAnimation(string name, float speed)
    {
        targetCameraAnimation[name]!.Speed = speed;
        // The fade must begin at the pose as the clip writes it, which the camera has turned round since.
        targetCameraAnimation.Sample();
        targetCameraAnimation.CrossFade(name);
    }

    protected void DisableBackgroundParticle()
    {
        Transform? particles = targetCameraTransform.Find(BackgroundParticle);
        if (particles == null) return;
        // Remembered because the particles may have been off already, and must then stay off after
        // the reveal.
        oldIsBackgroundParticleActive = particles.SceneObject.ActiveSelf;
        particles.SceneObject.SetActive(false);
    }

    protected void RestoreBackgroudParticle()
    {
        // Looked up under the camera again; a camera without such a child is left alone.
        Transform? particles = targetCameraTransform.Find(BackgroundParticle);
        if (particles != null) particles.SceneObject.SetActive(oldIsBackgroundParticleActive);
    }

    private void FindCamera()
    {
        // A camera set in the template goes before the main one. With neither, the fields stay
        // unset, and the methods above can't be used.
        if (TargetCameraObject == null && Camera.Main != null) TargetCameraObject = Camera.Main.SceneObject;
        if (TargetCameraObject == null) return;
        targetCamera = TargetCameraObject.GetComponent<Camera>()!;
        targetCameraTransform = TargetCameraObject.Transform;
        targetCameraAnimation = TargetCameraObject.GetComponent<ClipPlayer>()!;
    }
}
