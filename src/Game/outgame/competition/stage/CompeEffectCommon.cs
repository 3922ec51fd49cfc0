namespace Main.Competition;

/// <summary>A show over the room's stage that is played by switching its object on, and switches it off at its end.</summary>
public class CompeEffectCommon : Component
{
    public virtual void Init() => Stop();
    public virtual void Play() => SceneObject.SetActive(true);
    public virtual void Stop() => SceneObject.SetActive(false);

    /// <summary>Called by the show's animation.</summary>
    public virtual void FinishAnimation() => SceneObject.SetActive(false);
}
