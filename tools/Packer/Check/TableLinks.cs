using Pimm.Shared.Tables;

namespace Pimm.Packer;

/// <summary>What the cells of a column name.</summary>
/// <param name="Target">A table, or one of the words below.</param>
/// <param name="Shape">'*' for lists, '+' for groups that begin with names, else the cell is the name.</param>
internal sealed record TableLink(string Table, string Column, string Target, char Shape)
{
    private const char List = '*';
    private const char Groups = '+';

    public const string Text = "Text";
    public const string Picture = "Picture";
    public const string SoundName = "SoundName";
    public const string Template = "Template";
    public const string Awards = "Awards";

    /// <summary>Which column leads where. A column that isn't here is a plain value, or its format is checked by its reader.</summary>
    private const string Links = """
        Achievement                    mAchievementTitleID:Text mAchievementDesID:Text mReward:Awards mTokenReward:Awards mAchievementIcon:Picture
        Achievement                    mFunctionJump:FunctionOpen
        Activity                       mActivityDesLocID:Text mTankID:Tank mItemID:Item mUIIcon:Picture mUIName:Text
        AILevelUp                      mAITankID:Tank
        AttackDefensiveDescriptionTable mADIcon:Picture mADSmallIcon:Picture mNameLocID:Text mDesLocID:Text
        BuildingBuild                  mBuildingId:Element mBuildNeed:Awards mBuildingIcon:Picture mShopId:Shop
        BuildingLvUp                   mBuildingId:Element mNextBuildingId:Element mLevelUpEffect:Template mGatherIcon:Template
        BuildingLvUp                   mLevelUpNeed:Element* mNextUnlockHero:Tank* mNextUnlockHeroShow:Tank* mTotalCards:Tank*
        Buff                           mEffectShow:Template mStartEffect:Template mEndEffect:Template mMiniIcon:Picture mBuffSound:SoundName
        CDkeyAward                     mReward:Awards
        ChatExpression                 mExpressionIcon:Picture
        Cuplevel                       mIcon:Picture
        DayPointlevel                  mSeasonIcon:Picture mSeasonLevelNameLoc:Text
        DayTask                        mName:Text mDes:Text
        DayTask                        mAward:Awards mFunctionJump:FunctionOpen
        DiamondToGold                  mNameLocID:Text mDecLocID:Text mGoldIcon:Picture
        Element                        mBlockName:Text mBlockDes:Text mNextId:Element mAfterCollectId:Element mBuildBlockId:Element mShopItemId:Shop
        Element                        mElementIcon:Picture mClickShopId:Shop mNoticeBoxId:NoticeBox mClickDisappearEffect:Template
        Element                        mElementColor:Text mElementTypeName:Text mPimmMapDes:Text
        Element                        mSFX_BeAction:SoundName mSFX_Click:SoundName mSFX_Output:SoundName mSFX_Combine:SoundName mSFX_DropCollected:SoundName
        Element                        mSFX_BeActionTarget:SoundName mSFX_PimmStartSleep:SoundName mSFX_PimmEndSleep:SoundName
        Element                        mNextAdd:Element+ mCollectId:Element+ mElementAutoOutput:Element+ mElementAfterClick:Element mPimmEggNextId:Element+
        ElementIcon                    mBlockID:Element mBlockIcon:Picture mBlockPutSoundID:Sound mBlockClickSoundID:Sound mBlockName:Text mBlockDes:Text
        Equip                          mEquipNameLoc:Text mEquipDesLoc:Text mUIArtID:Picture mNeedMaterial:Awards
        Equip                          mSource:FunctionOpen* mUseFunction:FunctionOpen*
        Exp                            mOpenFuncID:FunctionOpen mStage:PvELevel*
        FightTeamCap                   mCapIcon:Picture mMailID:Mail
        FunctionOpen                   mNotice:Text mFunctionNameLoc:Text mFunctionIcon:Picture mFunctionTexture:Picture 
        FunctionOpen                   mFindElements:Element*
        GameEntry                      mModeID:rule mModeNameID:Text mModeDesID:Text
        GuideDialog                    mDialogSentenceID:GuideDialogSentence*
        GuideDialogSentence            mContextID:Text mTexture:Picture mSound:SoundName mNameLoc:Text
        GuideSound                     mAudioID:Sound
        HeadPortrait                   mIcon:Picture
        HelpInfor                      mTitle:Text mContent:Text
        Item                           mSkillID:Skill mUIArtID:Picture mSmallArtID:Picture mNameLocID:Text mItemDesLocID:Text
        Item                           mSource:FunctionOpen* mUseFunction:FunctionOpen*
        Mail                           mTitle:Text mDes:Text mAttachment:Awards
        Model                          mLocModelNameID:Text mLocModelDesID:Text
        Model_Event                    mName:Text mHelp:Text mCondition1:Text mCondition2:Text mParticipateHelp:Text mActivityIcon:Picture
        Model_Event                    mMinReward:Awards mMaxReward:Awards mParticipateReward:Awards mRankFirstMailID:Mail
        NoticeBox                      mLeftElement:Awards mRightElement:Awards mDes:Text mDes2:Text
        Property                       mName:Text
        PropertyWord                   mLocID:Text
        PvELevel                       mAreaName:Text mFistCardId:Tank mFightTeamBossRewardClient:Awards
        PvELevel                       mPassLevelItemReward:Awards mPassLevelEquipReward:Awards
        PvERobot                       mID:Tank
        QualityLvUp                    mBgName:Picture mBgGem:Picture
        Rune                           mName:Text mPropertyDes:Text mArtID:Picture mCost:Awards
        Scene                          mIconArtID:Picture mName:Text mBGMID:Sound* mBrickDisappearEffect:Template
        SceneElement                   mBeHitEffects:Template mAppearEffects:Template mDisAppearEffects:Template mDisAppearSound:SoundName
        SceneEntity                    mModel:Template mModel1:Template mAppearEffect:Template mDisAppearEffect:Template
        SeasonPointlevel               mSeasonReward:Awards mDayReward:Awards mSeasonIcon:Picture mSeasonLevelNameLoc:Text
        Segment                        mSegmentIcon:Picture mName:Text mNameDes:Text
        SevenDayAward                  mLoginRewared:Awards
        Shop                           mSrcDes:Text mSrcDetailDes:Text mShopCost:Awards mTipName:Text mIconName:Picture mGiftDisplay:Awards
        Shop                           mDesLocID:Text mNameLocID:Text mIcon:Picture
        SignIn                         mAward:Awards
        Skill                          mSkillItemID:Item mBulletID:TankShell mSkillIcon:Picture mSkillSound:SoundName mSkillSound2:SoundName
        Skill                          mSkillNameLoc:Text mSkillDesLoc:Text mSkillUpDesLoc:Text
        Sound                          mValue:SoundName
        TalentLvup                     mHeroID:Tank mNameLoc:Text
        Tank                           mSkillID:Skill mSkillItem:Item mUIArtName:Picture mNameLocID:Text mDesLocID:Text mItemID:Item
        Tank                           mTankDefaultSkinID:TankSkin mTankDefaultShellID:TankShell mAttackSkillID:Skill mBuyHeroShopID:Shop mPreSuperSkillID:Skill
        Tank                           mSfxStart:SoundName mSfxStart2:SoundName mSfxDie:SoundName mUnLockHeroDes:Text
        Tank                           mTankBuilding:Element* mPassiveBuff1:Buff mResponsibility:Text
        Tank                           mSuperSkill:Skill+ mSkill1:Skill+ mSkill2:Skill+ mNewPassiveSkill1:Skill+
        TankShell                      mUIArtName:Picture mNameLocID:Text mDesLocID:Text mTankID:Tank mSelfBullet:Template mOtherBullet:Template
        TankShell                      mNomalBombEffect:Template mNomalBombEffect2:Template mHitBombEffect:Template mHitBombEffect2:Template
        TankSkin                       mArtName:Template mUIArtName:Picture mKillUIArtName:Picture mNameLocID:Text mDesLocID:Text mTankID:Tank
        TankSkin                       mAttackSkillID:Skill mSuperSkillID:Skill mOrcArtName:Template mHeroSound:SoundName
        TankSkin                       mSkillName:Text* mSkillDes:Text* mActtackDamageName:Text* mSuperDamageName:Text*
        TankType                       mTypeNameLocalID:Text
        TeamFlag                       mIcon:Picture
        TeamSegment                    mSegmentIcon:Picture mName:Text mNameDes:Text
        VitalityReward                 mAward:Awards
        rule                           mStartAudio:SoundName mRulemap:Scene*
        """;

    public static IReadOnlyList<TableLink> All { get; } = [.. Links.Split('\n').SelectMany(line =>
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return words.Skip(1).Select(word => word.Split(':')).Select(pair => new TableLink(words[0], pair[0], pair[1].TrimEnd(List, Groups), pair[1][^1]));
    })];

    /// <summary>What a cell names: "a", "a#b|c" as a list, "a,b#1|c#2" as groups.</summary>
    public IEnumerable<string> Names(string cell) => Shape switch
    {
        List => cell.Split('#', '|'),
        Groups => Cells.Groups(cell).SelectMany(group => group.Split('#')[0].Split(',')),
        _ => [cell],
    };

    /// <summary>The tables whose rows an award's id names, by the award's type.</summary>
    public static string[] TablesOfAward(int type) => type switch
    {
        2 => ["Item", "Equip"],
        3 => ["Tank"],
        4 => ["Rune"],
        5 => ["TankSkin"],
        6 => ["TankShell"],
        7 => ["Element"],
        _ => [],
    };
}
