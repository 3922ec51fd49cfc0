using System.Collections;

namespace Vandrix;

// Lessons keep no references into screens: they find their targets by path, among the objects that are shown.
public sealed partial class KyTutorialManager
{
    public static T? GetComponentFromObjectName<T>(string name) where T : Component => Pick(name, static found => found.GetComponent<T>());

    /// <summary>Waits until it is there.</summary>
    public static IObservable<T> GetComponentFromObjectNameAsObservable<T>(string name) where T : Component =>
        GetComponentFromObjectNameAsObservable(name, static found => found.GetComponent<T>());

    /// <summary>Waits until the object is there and the selector picks something of it.</summary>
    public static IObservable<T> GetComponentFromObjectNameAsObservable<T>(string name, Func<SceneObject, T?> selector) where T : Component
    {
        return Streams.FromRoutine<T>((observer, _) => Search(observer));

        IEnumerator Search(IObserver<T> observer)
        {
            T? target;
            while ((target = Pick(name, selector)) == null) yield return null;
            observer.OnNext(target);
            observer.OnCompleted();
        }
    }

    /// <param name="index">counts the children that are shown and have such a component</param>
    public static T? GetComponentFromChildOfObjectAt<T>(string name, int index) where T : Component =>
        Pick(name, parent => ShownChildren<T>(parent.Transform).ElementAtOrDefault(index));

    public static Image? GetStickSceneObject() => GetComponentFromObjectName<Image>("UIRoot/CanvasVandrix/Stick/DragArea/ImageRange");

    public static RectTransform? GetLandNameImage() =>
        GetComponentFromObjectName<RectTransform>("UIRoot/PlayerNameRoot/BaseName(Clone)11/BaseNameRoot");

    public static Image? GetAttackAreaImage() => GetComponentFromObjectName<Image>("3dRoot/ShadowRoot/Canvas/ImageAttack");

    public static RectTransform? GetPlayerLevelTrans() => GetComponentFromObjectName<RectTransform>(
        $"UIRoot/PlayerNameRoot/PlayerName(Clone){KyBattleController.GetManualPlayer()!.UserId}/PlayerNameRoot00/imgHpWindow/TextLevel01");

    private static T? Pick<T>(string name, Func<SceneObject, T?> selector) where T : Component
    {
        SceneObject? found = SceneObject.Find(name);
        return found == null ? null : selector(found);
    }

    private static IEnumerable<T> ShownChildren<T>(Transform parent) where T : Component => Enumerable.Range(0, parent.ChildCount)
        .Select(parent.GetChild)
        .Where(static child => child.SceneObject.ActiveInHierarchy)
        .Select(static child => child.GetComponent<T>())
        .OfType<T>();
}
