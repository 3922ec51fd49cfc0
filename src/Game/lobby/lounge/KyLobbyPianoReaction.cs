namespace Vandrix;

/// <summary>A piano that plays when somebody touches it.</summary>
public sealed class KyLobbyPianoReaction : Component
{
    public ClipPlayer? anim;
    public AudioClip? pianoSEFile;

    /// <summary>Nearer the sound gets no louder, and farther away it is silent; -1 for the usual.</summary>
    public int minDistance = -1, maxDistance = -1;
    public AudioSource? pianoSE;

    protected override void StartStep()
    {
        if (anim == null) anim = GetComponent<ClipPlayer>();
        if (pianoSE == null) pianoSE = GetComponent<AudioSource>();
    }

    protected override void CollisionEnterStep(Collision collision) => Play();
    protected override void TriggerEnterStep(Collider other) => Play();

    private void Play()
    {
        if (anim != null) anim.Play();
        if (pianoSEFile != null)
            KyAudioManager.PlaySe3D(pianoSEFile, Transform.Position, minDistance: minDistance, maxDistance: maxDistance);
        if (pianoSE != null) pianoSE.Play();
    }
}
