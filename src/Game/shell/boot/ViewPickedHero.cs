using System.Collections;

namespace Boot;

/// <summary>Lets the model viewer on its object begin with the hero that was picked in the boot scene.</summary>
[Requires(typeof(ModelViewer))]
public sealed class ViewPickedHero : Component
{
    protected override IEnumerator StartRoutineStep()
    {
        KyGameStatus.DebugChangeResolution();       // models are judged here: every pixel, whatever the quality level
        if (KyGameStatus.Instance.trialGame is not { } trial || KyMasterDataHero.GetById(trial.heroId) is not { } hero) yield break;
        ModelViewer viewer = GetComponent<ModelViewer>()!;
        DropDown characters = viewer.characterDropdown!;
        while (characters.Options.Count < 2) yield return null;         // the first entry is empty, the others come from the server
        characters.Value = characters.Options.FindIndex(option => option.Label == hero.file);
        viewer.OnCreateModel();
    }
}
