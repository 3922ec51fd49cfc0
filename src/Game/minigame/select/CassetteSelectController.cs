/*
 * Steps through the games with one pair of buttons and loads the chosen one with the other. The
 * index lives in a reactive property, so the strip follows each change without being called from
 * here.
 */
namespace minigame.cassetteSelect;

/// <summary>The console's menu: one button goes on to the next game, the other one starts it.</summary>
public sealed class CassetteSelectController : KyMiniGameBase
{
    public CassetteElement[] cassettes = [];
    private readonly ReactiveProperty<int> currentIndexReactiveProperty = new(0);

    public IReadOnlyList<CassetteElement> Cassettes => cassettes;
    public ReactiveProperty<int> CurrentIndexReactiveProperty => currentIndexReactiveProperty;
    public int CurrentIndex => currentIndexReactiveProperty.Value;
    public CassetteElement CurrentCassetteElement => cassettes[CurrentIndex];

    protected override void CreationStep() => this.EveryFrame().Subscribe(_ => ReadButtons()).BindTo(this);

    private void ReadButtons()
    {
        // Wraps round: with 3 games, 2 goes to (2 + 1) % 3 = 0. When both kinds of button come in
        // one frame, the game stepped to is the one loaded.
        if (IsTrigOnSelect || IsTrigOnB) currentIndexReactiveProperty.Value = (CurrentIndex + 1) % cassettes.Length;
        if (IsTrigOnStart || IsTrigOnA) m_body.LoadCassette(CurrentCassetteElement.MiniGameTemplate.SceneObject.Name);
    }
}
