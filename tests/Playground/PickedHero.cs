using Engine;
using Vandrix;

namespace Playground;

/// <summary>Puts the hero that was picked in the boot scene in the place of the runner's own.</summary>
[Requires(typeof(Runner))]
public sealed class PickedHero : Component
{
    public NamePlate Plate = null!;
    public Color TeamColor = Color.White;

    protected override void CreationStep()
    {
        Runner runner = GetComponent<Runner>()!;
        if (KyGameStatus.Instance.trialGame is { } trial && KyMasterDataHero.GetById(trial.heroId) is { } hero) Replace(runner, hero);
        foreach (Renderer skin in runner.Model.GetComponentsInChildren<Renderer>()) skin.Tint = TeamColor;
    }

    private void Replace(Runner runner, KyMasterDataHeroRecord hero)
    {
        var model = Resources.Load<SceneObject>($"figures/{hero.file}_model");
        if (model == null) return;
        Destroy(runner.Model.SceneObject);
        runner.Model = Copy(model, Transform).Transform;
        Plate.HeroName = hero.Name;
    }
}
