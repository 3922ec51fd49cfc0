using structure;

namespace Vandrix;

/// <summary>A hero's effect that has a look of its own for some colours of medals.</summary>
public sealed class MedalEffectSwitch : Component
{
    public SceneObject defulatEffect = null!, purpleEffect = null!, yellowEffect = null!, greenEffect = null!;

    public void Setup(HeroMedalInfo.Color color)
    {
        foreach (SceneObject effect in (ReadOnlySpan<SceneObject>)[defulatEffect, purpleEffect, yellowEffect, greenEffect])
            effect.SetActive(false);
        EffectOf(color).SetActive(true);
    }

    private SceneObject EffectOf(HeroMedalInfo.Color color) => color switch
    {
        HeroMedalInfo.Color.PURPLE => purpleEffect,
        HeroMedalInfo.Color.YELLOW => yellowEffect,
        HeroMedalInfo.Color.GREEN => greenEffect,
        _ => defulatEffect,
    };
}
