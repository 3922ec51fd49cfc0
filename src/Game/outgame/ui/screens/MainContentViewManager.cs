using System.Reactive;
using System.Reactive.Linq;

namespace Main.Common;

/// <summary>
/// The screens that the player has gone through. It blocks input while they change, lets the next one load its data, and leads
/// back.
/// </summary>
public sealed partial class MainContentViewManager : Singleton<MainContentViewManager>
{
    /// <summary>The first screen, and the one that close-all and the way back from an empty stack lead to.</summary>
    public MainContentView rootView = null!;
    public BlockInput blockInput = null!;
    public Button? btnClose, btnBack, btnCloseAll;

    /// <summary>So many screens are shown before what nobody uses any more is thrown out of memory.</summary>
    public int unloadCountMax = 20;

    private readonly Stack<MainContentView> viewStack = new();
    private readonly ReactiveProperty<MainContentView?> viewChangedReactiveProperty = new();
    private readonly Signal<Unit> preShowContentView = new();
    private readonly Signal<bool> beforeDisplay = new();
    private int unloadCounter;

    /// <summary>None before the first one.</summary>
    public MainContentView? CurrentView => viewChangedReactiveProperty.Value;

    /// <summary>The screens below the present one, the last left on top.</summary>
    public Stack<MainContentView> ViewStack => viewStack;
    public BlockInput BlockInput => blockInput;

    /// <summary>Whether a draw's effects have nothing left to be shown over: the player is back at the menu of draws.</summary>
    public static bool IsGacha() =>
        IsValid && Instance.CurrentView != null && Instance.CurrentView.GetType() == typeof(Abatar.MenuListView);

    /// <summary>The present screen and each one after it.</summary>
    public IObservable<MainContentView?> OnViewChangedAsObservable() => viewChangedReactiveProperty;

    /// <summary>A screen is asked for.</summary>
    public IObservable<Unit> OnPreShowContentViewAsObservable() => preShowContentView;

    /// <summary>For each screen that was asked for, whether it is shown now. It never fails.</summary>
    public IObservable<bool> BeforeDisplayAsObservable() => beforeDisplay;

    public void Initialize() => rootView.Show();

    public MainContentView? GetPreviousContentView() => viewStack.Count > 0 ? viewStack.Peek() : null;

    /// <summary>Whoever blocks releases again.</summary>
    public void SetBlocking(bool b) => blockInput.SetBlock(b);
    public void SetBlockByTween(float blocktime) => blockInput.SetBlockByTween(blocktime);

    /// <summary>One more screen has been shown.</summary>
    public void UnloadUnusedAssets()
    {
        if (++unloadCounter <= unloadCountMax) return;
        unloadCounter = 0;
        Scenes.UnloadUnusedAssets();
    }

    protected override void StartStep()
    {
        Network.WebSocket.ObservableSocket.OnConnect.Subscribe(isConnected =>
        {
            if (CurrentView != null) CurrentView.OnConnect(isConnected);
        }).BindTo(this);
        Listen(btnClose, OnClickBackButton);
        Listen(btnBack, OnClickBackButton);
        Listen(btnCloseAll, OnClickCloseAllButton);
    }

    private void Listen(Button? button, Action action)
    {
        if (button != null) button.OnClickUniqueAsObservable().Subscribe(_ => action()).BindTo(this);
    }
}
