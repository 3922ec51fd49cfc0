namespace Main.World;

/// <summary>The hero who stands on the home stage.</summary>
public sealed class Hero
{
    /// <summary>0 until a model has been loaded.</summary>
    public int loadedHeroId;

    /// <summary>Switched in the config menu, for the one hero that has such an option.</summary>
    public bool menuContentSpecificHeroOption;

    public bool IsBM00SpecialTapAnimation() => false;
    public void PlayVoice(int aGroupId) => throw new NotSupportedException();
    public void SetAnimatorTrigger(string name) => throw new NotSupportedException();
    public void SetAnimatorParameter(string name, int v) => throw new NotSupportedException();
    public void SetDontClearFaceWhenChangeAnimation(bool isKept) => throw new NotSupportedException();
    public YbLinkModel? GetLinkModel() => throw new NotSupportedException();

    /// <summary>On all of the hero's animators.</summary>
    public void SetAnimatorParameter(string name, bool b) => throw new NotSupportedException();
}
