namespace Vandrix;

/// <summary>On a widget that only those need who steer a hero.</summary>
public sealed class HiddenWhenWatched : Component
{
    protected override void StartStep()
    {
        if (KyBattleController.IsReplayOrSpectate()) SceneObject.SetActive(false);
    }
}
