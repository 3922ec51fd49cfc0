namespace Engine.Ui;

/// <summary>Plays the tweens of its object from their beginning whenever the object is shown, and not only the first time.</summary>
public sealed class PlayWhenShown : Component
{
    protected internal override void EnablingStep()
    {
        foreach (Tweener tween in GetComponents<Tweener>())
        {
            tween.Sample(0, false);                     // it begins there, also before its delay is over
            tween.PlayFromStart();
        }
    }
}
