namespace Vandrix;

/// <summary>Shows another model in place of a hero's own.</summary>
public sealed class KyBattleHeroSubstituteControl : Component
{
    [NotInTemplate] public SkinnedMeshRenderer? mainHeroRenderer;
    [NotInTemplate] public bool isUsingSubModel;

    /// <summary>"" without one.</summary>
    public string GetMainModelRendererName() => mainHeroRenderer == null ? "" : mainHeroRenderer.SceneObject.Name;
    public void StartSubstitue() => throw new NotSupportedException();
    public void EndSubstitue() => throw new NotSupportedException();
    public void GameStart(bool isFront) => throw new NotSupportedException();
}
