/*
 * Checks what the hero tables answer for lists, file names, costumes, level ratios, cameras and
 * medals. Begin fixes the server time, against which release and opening dates are compared, and
 * each test readies the tables it needs with a few rows. Some answers also depend on static player
 * data, such as the account type and the owned heroes. End therefore resets all of that together
 * with the clock, before it disposes the stage.
 */
using Main.CacheData;
using Network.WebSocket;

namespace Game.Tests;

/// <summary>Which heroes and costumes players are shown, and what stands in for what is missing.</summary>
public sealed class HeroTableTests
{
    private const int Noon = 1_790_000_000;

    private TableStage _stage = null!;
    /// <summary>
    /// The same moment that Begin sets as server time, in ticks, so a date of Now lies exactly on
    /// the edge.
    /// </summary>
    private static long Now => ServerDateTime.FromUnixTime(Noon).Ticks;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        ServerDateTime.SetServerUnixTime(Noon);
    }

    [TearDown]
    public void End()
    {
        // These values are static and outlive the stage; left as they are, they would change what
        // later tests see.
        ServerDateTime.SetServerUnixTime(0);
        ObservableUserData.InnerAccountType = common.InnerAccountType.INNER_ACCOUNT_TYPE_NONE;
        ObservableUserData.Hero.Clear();
        _stage.Dispose();
    }

    private static KyMasterDataHero Heroes(params KyMasterDataHeroRecord[] rows) =>
        TableStage.Ready<KyMasterDataHero, KyMasterDataHeroList, KyMasterDataHeroRecord>(rows);

    private static KyMasterDataHeroVariation Costumes(params KyMasterDataHeroVariationRecord[] rows) =>
        TableStage.Ready<KyMasterDataHeroVariation, KyMasterDataHeroVariationList, KyMasterDataHeroVariationRecord>(rows);

    [Test]
    public void Lists_show_the_heroes_that_are_out_in_their_order()
    {
        Heroes(
            new() { id = 1, display_order = 20 }, new() { id = 2, display_order = 0 }, new() { id = 3, display_order = 10, release_date = Now },
            new() { id = 4, display_order = 5, release_date = Now + TimeSpan.TicksPerSecond * 100 }, new() { id = 5, display_order = 10 });
        // Row 2 is left out for its display_order of 0 and row 4 because it comes out 100 seconds
        // later. Row 3, released at this very moment, counts as out, and ties with row 5 at 10 in
        // table order.
        Assert.That(KyMasterDataHero.GetRecordListForDisplay().Select(static hero => hero.id), Is.EqualTo([3, 5, 1]));
        // This list does not look at the release date, so row 4 is in it, but the row with
        // display_order 0 is still missing.
        Assert.That(KyMasterDataHero.GetRecordList().Select(static hero => hero.id), Is.EqualTo([1, 3, 4, 5]));
        ObservableUserData.InnerAccountType = common.InnerAccountType.INNER_ACCOUNT_TYPE_OPERATION;
        Assert.That(KyMasterDataHero.GetRecordListForDisplay().Select(static hero => hero.id), Is.EqualTo([4, 3, 5, 1]),
            "staff sees what is coming");
    }

    [Test]
    public void Second_forms_pass_for_the_first()
    {
        Heroes(new() { id = 310, file = "tt00" }, new() { id = 311, file = "tt01" }, new() { id = 472 });
        // The row found is the one asked for, with its own file, but its Id ends in zero: 311
        // gives 310 and 472 gives 470, even though the table has no row 470.
        Assert.That((KyMasterDataHero.GetById(311)?.file, KyMasterDataHero.GetById(311)?.Id, KyMasterDataHero.GetById(472)?.Id),
            Is.EqualTo(("tt01", 310, 470)));
    }

    [Test]
    public void Hero_is_found_by_short_name_and_tune()
    {
        Heroes(new() { id = 1 }, new() { id = 2, file = "an00", bgm_id = 7 }, new() { id = 3, file = "an00", bgm_id = 7 });
        Assert.That((KyMasterDataHero.GetRecordByShortName("an00")?.id, KyMasterDataHero.GetByBgmId(7)?.id), Is.EqualTo((2, 2)),
            "the first one counts");
        // Row 1 has no file, yet an empty name must not find it. Upper and lower case are told
        // apart.
        Assert.That((KyMasterDataHero.GetRecordByShortName(""), KyMasterDataHero.GetRecordByShortName("AN00")),
            Is.EqualTo(((KyMasterDataHeroRecord?)null, (KyMasterDataHeroRecord?)null)));
    }

    [Test]
    public void Unknown_hero_has_the_pictures_of_the_stand_in()
    {
        KyMasterDataHero heroes =
            Heroes(new() { id = 40, file = "kz00", hero_type = 10 }, new() { id = 1010, file = "an00", hero_type = 9999 });
        // Hero 99999 is unknown and gets the pictures of row 40, so that row has to be in the
        // table.
        Assert.That((heroes.GetMenuListImageFileById(99999), heroes.GetThumbnailFileById(99999)),
            Is.EqualTo(("HeroHome/ui_Main_MenuAccountRoot_HERO_kz00", "HeroHome/ui_Main_MenuAccountRoot_HERO_small_kz00")));
        // Costume and template numbers are written with two digits, so 7 becomes 07.
        Assert.That((heroes.GetDeckIconFileById(1010, 7), heroes.GetTemplateFile(1010, 12), heroes.GetVoiceFile(1010)),
            Is.EqualTo(("Hero/ui_game_deck_an00_07", "HeroHome/an00_12_home", "an00_home")));
        Assert.That((heroes.GetTypeFileByHeroType(40), heroes.GetTypeFileByHeroType(1010), heroes.GetGameIconFileById(99999)),
            Is.EqualTo(("HeroHome/ui_icon_Attacker", (string?)null, (string?)null)));
    }

    [Test]
    public void Changed_copy_leaves_the_row_alone()
    {
        var row = new KyMasterDataHeroRecord { id = 7, file = "an00", variation_list = "1,0,,1", life_min = 2, release_date = 9, se_check = true };
        var copy = new KyMasterDataHeroRecord();
        row.CopyTo(copy);
        Assert.That(copy.EqualsAllValues(row));
        // A change to the copy must not show in the row, which the table shares with whoever looks
        // it up.
        copy.life_min = 3;
        Assert.That((row.life_min, row.EqualsAllValues(copy)), Is.EqualTo((2f, false)));
        // The list holds the positions of the ones, not the numbers themselves: in "1,0,,1" they
        // stand at 0 and 3, and the empty entry still takes up position 2.
        Assert.That(copy.VariationList, Is.EqualTo([0, 3]));
    }

    [Test]
    public void Costumes_are_offered_in_their_time_and_some_only_to_owners()
    {
        KyMasterDataHeroVariation costumes = Costumes(
            new() { hero_id = 1, costume_id = 0, display_order = 9, display_flag = 1 },
            new() { hero_id = 1, costume_id = 1, display_order = 5, display_flag = 1, open_date = Now },
            new() { hero_id = 1, costume_id = 2, display_order = 1, display_flag = 1, open_date = Now + TimeSpan.TicksPerSecond * 100 },
            new() { hero_id = 1, costume_id = 3, display_order = 5, display_flag = 1, display_only_owner = 1 },
            new() { hero_id = 1, costume_id = 4, display_order = 1, display_flag = 1, display_only_owner = 1 },
            new() { hero_id = 1, costume_id = 5, display_order = 1, display_flag = 2 },
            new() { hero_id = 2, costume_id = 6, display_order = 1, display_flag = 1 });
        // Costume 2 opens later, 3 and 4 are for owners, 5 has another display_flag and 6 belongs
        // to hero 2. What is left is sorted by display_order, 5 before 9.
        Assert.That(costumes.GetVariationList(1), Is.EqualTo([1, 0]), "a hero that the player does not have");
        ObservableUserData.Hero.Put(new structure.HeroInfo { heroId = 1, costumeList = { 3 } });
        // Owning the hero is not enough: costume 3 joins because it is in costumeList, while 4
        // stays out. Costumes 1 and 3 tie at 5 and keep their table order.
        Assert.That(costumes.GetVariationList(1), Is.EqualTo([1, 3, 0]));
        // The direct lookup ignores display_flag and finds costume 5, but hero and costume must
        // both match.
        Assert.That((costumes.GetByHeroIdAndVariationId(1, 5)?.display_flag, costumes.GetByHeroIdAndVariationId(2, 5)),
            Is.EqualTo(((int?)2, (KyMasterDataHeroVariationRecord?)null)));
    }

    /// <summary>
    /// The table has columns for odd levels, and an even level is the mean of its two neighbours:
    /// level 2 gives (0 + 0.1) / 2 = 0.05 and level 98 gives (0.9 + 1) / 2 = 0.95. Levels above 99
    /// stay at the value of 99. Zero and below give the same as level 2, not level 1, and stored
    /// skills rely on that.
    /// </summary>
    [TestCase(1, 0)]
    [TestCase(2, 0.05f)]
    [TestCase(3, 0.1f)]
    [TestCase(98, 0.95f)]
    [TestCase(99, 1)]
    [TestCase(100, 1)]
    [TestCase(101, 1)]
    [TestCase(0, 0.05f, Description = "as stored skills were computed")]
    [TestCase(-3, 0.05f)]
    public void Even_levels_lie_between_their_neighbours(int level, float ratio)
    {
        Assert.That(KyMasterDataHeroLevel.GetRatioByIdLevel(10, level), Is.Zero, "no table");
        TableStage.Ready<KyMasterDataHeroLevel, KyMasterDataHeroLevelList, KyMasterDataHeroLevelRecord>(new KyMasterDataHeroLevelRecord { id = 10, lv1 = 0, lv3 = 0.1f, lv97 = 0.9f, lv99 = 1 });
        Assert.That(KyMasterDataHeroLevel.GetRatioByIdLevel(10, level), Is.EqualTo(ratio).Within(1e-6));
        // An id without a row gives zero, just as a missing table does.
        Assert.That(KyMasterDataHeroLevel.GetRatioByIdLevel(11, level), Is.Zero);
    }

    [Test]
    public void Camera_looks_at_its_point_and_copies_whole()
    {
        var camera = new KyMasterDataHeroCameraRecord
        {
            hero_id = 1,
            id = 2,
            type = 3,
            pos_x = 0,
            pos_y = 2,
            pos_z = -4,
            pos_comp = 4,
            look_x = 0,
            look_y = 1,
            look_z = 0,
            look_comp = 5,
            fov = 6,
            fov_comp = 7,
            shake_pos_freq = 8,
            shake_rot_freq = 9,
            shake_pos_amount = 10,
            shake_rot_amount = 11,
            reset = 19,
            visible_ui_name = 1,
        };
        // The copy starts with ones where the camera has zeros, so a CopyTo that skipped zero
        // values would be caught.
        var copy = new KyMasterDataHeroCameraRecord { pos_x = 1, look_x = 1, look_z = 1 };
        camera.CopyTo(copy);
        Assert.That((copy.EqualsAllValues(camera), copy.IsNoInterpolationReset), Is.EqualTo((true, true)));
        var up = new Vector3(0, 1, 0);
        // From (0, 2, -4) to (0, 1, 0) the direction is (0, -1, 4). Given an up vector, the part
        // along it is taken away, which leaves (0, 0, 4) and, at length one, the Z axis.
        Assert.That(copy.GetNormalizedLookDir(ref up), Is.EqualTo(Vector3.UnitZ));
        Assert.That(Vector3.Distance(copy.GetNormalizedLookDir(), new Vector3(0, -1, 4) / MathF.Sqrt(17)), Is.LessThan(1e-6));
        // Position and target are the same point here; the result must be zero and not the NaN of
        // a division by zero length.
        Assert.That(new KyMasterDataHeroCameraRecord().GetNormalizedLookDir(), Is.EqualTo(Vector3.Zero));
    }

    /// <summary>
    /// DOUBLE adds param2 to param1, as in 3% + 2% = 5%, and TRIPLE adds param3 instead, as in 5% +
    /// 7% = 12%. SINGLE adds nothing, but its zero bonus is still written with a sign, a minus
    /// where the medal's own value is negative.
    /// </summary>
    [TestCase(0.03f, 0.02f, structure.MedalColorBonus.DOUBLE, "+3.00%", "+5.00%", "+2.00%")]
    [TestCase(-0.1f, -0.015f, structure.MedalColorBonus.DOUBLE, "-10.00%", "-11.50%", "-1.50%")]
    [TestCase(-0.05f, 0.02f, structure.MedalColorBonus.SINGLE, "-5.00%", "-5.00%", "-0.00%")]
    [TestCase(0.05f, 0, structure.MedalColorBonus.TRIPLE, "+5.00%", "+12.00%", "+7.00%")]
    public void Medals_of_one_colour_add_a_bonus(
        float own, float two, structure.MedalColorBonus colours, string basic, string whole, string bonus)
    {
        var medal = new KyMasterDataHeroMedalRecord { param1 = own, param2 = two, param3 = 0.07f, level = 10 };
        Assert.That((medal.TextAbilityBasicValue(), medal.TextAbilityValue(colours), medal.TextAbilityColorBonusValue(colours), medal.TextLevel), Is.EqualTo((basic, whole, bonus, "+10")));
    }
}
