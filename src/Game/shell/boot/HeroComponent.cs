/*
 * Shows one hero of the list as a row and passes a tap on a costume to the scene's manager.
 * CreationStep wires the buttons, and SetData fills the row with whichever hero the list hands it.
 * Both go through the pairs in Costumes, where the position of a pair is the costume's number.
 */
using Main.Common;

namespace Boot;

/// <summary>A hero with a button for each of its costumes.</summary>
public sealed class HeroComponent : CustomListViewItem<HeroItem>
{
    /// <summary>More costumes than these leave no room for the words about the hero.</summary>
    private const int MostBesideInfo = 3;

    public TextLabel txtID = null!, txtName = null!, txtInfo = null!;
    public Button btnHero0 = null!, btnHero1 = null!, btnHero2 = null!, btnHero3 = null!, btnHero4 = null!;
    public Image imgHero0 = null!, imgHero1 = null!, imgHero2 = null!, imgHero3 = null!, imgHero4 = null!;
    public Image imgTypeIcon = null!;
    public KyBootSceneManager manager = null!;

    private (Button Button, Image Image)[] Costumes =>
        field ??= [(btnHero0, imgHero0), (btnHero1, imgHero1), (btnHero2, imgHero2), (btnHero3, imgHero3), (btnHero4, imgHero4)];

    public override void SetData(HeroItem item)
    {
        Item = item;
        KyMasterDataHeroRecord hero = item.hero;
        txtID.Text = hero.id.ToString();
        txtName.Text = hero.Name;
        txtInfo.Text = hero.Info;
        disposables.Add(imgTypeIcon.ShowLoaded(hero.UiIcon()));
        List<int> costumes = hero.VariationList;
        txtInfo.Transform.Parent!.SceneObject.SetActive(costumes.Count <= MostBesideInfo);
        foreach ((int number, (Button button, Image image)) in Costumes.Index())
        {
            // Costume 0 counts as present even if the list lacks it: with a VariationList of 1 and
            // 2, buttons 0 to 2 show and 3 and 4 are hidden.
            bool exists = number == 0 || costumes.Contains(number);
            button.SceneObject.SetActive(exists);
            button.GetComponent<ChosenLook>()!.Show(manager.ChosenHero == (hero.id, number));
            disposables.Add(image.ShowLoaded(exists ? hero.UiGameDeck(number) : null));
        }
    }

    protected override void CreationStep()
    {
        // The hero is read from Item at the tap and not captured here, so a row that was given
        // another hero reports that one.
        foreach ((int number, (Button button, Image image)) in Costumes.Index())
            button.Click.Add(() => manager.SetHero(Item.hero.id, number, image.Sprite));
    }
}
