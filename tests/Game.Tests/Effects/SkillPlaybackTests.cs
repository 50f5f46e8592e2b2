using System.Text;
using Pimm.Game.Effects;
using Pimm.Game.Tests.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Effects;

/// <summary>Skills are shown by their action files. Effects called "model..." exist here, all others don't.</summary>
public sealed class SkillPlaybackTests : TableTest
{
    private const string Last = """<CAction xsi:type="CActionPlayEffect"><mEffectName>modelLast</mEffectName><mEffectPos>USEPOINT</mEffectPos></CAction>""";

    private readonly Files _files = new();
    private readonly SceneObject _tank;

    public SkillPlaybackTests()
    {
        Load(("Skill", "mID,mSkillDrive\n1,延迟执行#1500\n2,立即执行\n3,抛物线#5"));
        Assets.Open(_files);
        _tank = new SceneObject("Tank", new SceneObject("SceneRoot"));
    }

    [Fact]
    public void Missiles_leave_one_after_the_other_and_land_when_the_skill_takes_effect()
    {
        Show(1, """
            <CAction xsi:type="CActionPlayMissile">
              <mStoringForceEffectName>modelCharge</mStoringForceEffectName><mDelayTime>0.5</mDelayTime>
              <mEffectName>modelMissile</mEffectName><mEffectNameSJ>modelHit</mEffectNameSJ>
              <mPlayCount>3</mPlayCount><mPlayIntervalTime>200</mPlayIntervalTime>
            </CAction>
            """ + Last);

        Assert.Equal("0.3: charge 1, 0.6: missile 1, 1.0: missile 3, 1.6: missile 2 hit 1, 2.1: hit 3, 3.6: hit 2 last 1", Watch(0.3, 0.6, 1.0, 1.6, 2.1, 3.6));
    }

    [Theory]
    [InlineData("""<CAction xsi:type="CActionPlayEffect"><mEffectName>missing</mEffectName></CAction>""")]
    [InlineData("""<CAction xsi:type="CActionPlayMissile"><mEffectName>missing</mEffectName><mPlayCount>0</mPlayCount></CAction>""")]
    [InlineData("""<CAction xsi:type="CActionPlayMissile"><mEffectName>modelA</mEffectName><mPlayCount>AllEnemy</mPlayCount></CAction>""")]
    [InlineData("""<CAction xsi:type="CActionPlayCurve"><mEffectName>modelA</mEffectName><mPlayCount>many</mPlayCount></CAction>""")]
    [InlineData("""<CAction xsi:type="CActionPlayStraightAttack"><mEffectName>missing</mEffectName></CAction>""")]
    [InlineData("""<CAction xsi:type="CActionPlayChainLight"><mEffectName>modelA</mEffectName></CAction>""")]
    [InlineData("""<CAction xsi:type="CActionBulletMove"><mEffectName>modelA</mEffectName></CAction>""")]
    [InlineData("""<CAction xsi:type="CActionShadowAttack"/>""")]
    [InlineData("""<CAction xsi:type="CActionCurveMove"/>""")]
    public void What_has_nothing_to_show_holds_nothing_up(string action)
    {
        Show(2, action + Last);
        Host.Frames(30);
        Assert.Equal("last 1", Shown());
    }

    [Fact]
    public void Casts_of_one_skill_leave_each_other_alone_and_give_everything_back()
    {
        const string Throw = """<CAction xsi:type="CActionPlayCurve"><mEffectName>modelStone</mEffectName><mHeight>2</mHeight></CAction>""";
        Show(3, Throw + Last);
        Host.Frames(30);
        Show(3);
        Assert.Equal("1.3: stone 2, 1.9: stone 1 last 1, 2.9: last 2, 6.0: ", Watch(1.3, 1.9, 2.9, 6.0));
        var made = ZqObjectPoolManager.GetInstance().Object.Children.Count;
        for (var i = 0; i < 5; i++)
        {
            Show(3);
            Host.Frames(150);
        }

        Assert.Equal(made, ZqObjectPoolManager.GetInstance().Object.Children.Count);
    }

    [Fact]
    public void A_shot_leaves_hardly_any_garbage()
    {
        const int Shots = 100;
        const string Shot = """
            <CAction xsi:type="CActionPlayCurve">
              <mEffectName>modelShell</mEffectName><mEffectNameSJ>modelHit</mEffectNameSJ><mHeight>0</mHeight>
            </CAction>
            """;
        Show(2, Shot);
        Fire(Shots);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Fire(Shots);
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / Shots, 0, 1000);

        void Fire(int shots)
        {
            for (var i = 0; i < shots; i++)
            {
                Show(2);
                Host.Frames(5);
            }
        }
    }

    [Theory]
    [InlineData("<CActionSaveBase")]
    [InlineData("""
        <CActionSaveBase xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance">
          <mActionList><CAction xsi:type="CActionWaitTime"/></mActionList>
        </CActionSaveBase>
        """)]
    public void A_broken_action_file_shows_nothing_and_is_named_once(string text)
    {
        _files.Texts["2" + SkillActions.Ending] = text;
        Assert.Empty(SkillActions.Of(2));
        Assert.Empty(SkillActions.Of(2));
        Assert.Contains("2" + SkillActions.Ending, Assert.Single(Faults));
    }

    [Theory]
    [InlineData("延迟执行#2000", DriveKind.Delayed, 2f)]
    [InlineData("抛物线#9", DriveKind.Flying, 9f)]
    [InlineData("多次抛物线#0.5#3#8", DriveKind.Flying, 8f)]
    [InlineData("多次生效#1#7#1", DriveKind.AtOnce, 0f)]
    [InlineData("延迟执行", DriveKind.Delayed, 0f)]
    [InlineData("", DriveKind.AtOnce, 0f)]
    public void Cells_tell_when_a_skill_takes_effect(string cell, DriveKind kind, float value) =>
        Assert.Equal(new SkillDrive(kind, value), SkillDrive.Read(cell));

    private static string Shown() => string.Join(' ', World.FindAll<ZqObjectPoolRes>()
        .GroupBy(effect => effect.Object.Name["model".Length..].ToLowerInvariant())
        .OrderBy(effects => "charge missile stone hit last".IndexOf(effects.Key, StringComparison.Ordinal))
        .Select(effects => $"{effects.Key} {effects.Count()}"));

    private void Show(int skill, string? actions = null)
    {
        if (actions is not null)
        {
            _files.Texts[SkillActions.NameOf(skill)] = $"""
                <CActionSaveBase xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance">
                  <mTankID>0</mTankID>
                  <mActionList>{actions}</mActionList>
                </CActionSaveBase>
                """;
        }

        SkillPlayback.Start(SkillActions.Of(skill), new CActionData { mMainObj = _tank, mEndPos = new(8, 0, 0), mSKillID = skill });
    }

    /// <summary>What is to be seen at some moments of game time since the start of the test.</summary>
    private string Watch(params double[] moments) => string.Join(", ", moments.Select(moment =>
    {
        Host.Frames((int)Math.Round((moment - Clock.Now) * Clock.FramesPerSecond));
        return FormattableString.Invariant($"{moment:0.0}: {Shown()}");
    }));

    private sealed class Files : IAssetStore
    {
        public Dictionary<string, string> Texts { get; } = [];

        public IReadOnlyCollection<string> Names => [];

        public ReadOnlyMemory<byte>? Read(string folder, string name) =>
            folder == SkillActions.Folder && Texts.TryGetValue(name, out var text) ? Encoding.UTF8.GetBytes(text) : (ReadOnlyMemory<byte>?)null;
    }
}
