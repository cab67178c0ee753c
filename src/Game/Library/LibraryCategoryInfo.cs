using KX.Content;
using VL2.Database;

namespace VL2.Library;

/// <summary>A chapter of the library, with its articles in groups. Chapters are sorted by id.</summary>
public sealed class LibraryCategoryInfo : DatabaseItemInfo<LibraryCategoryInfo>
{
    public SubCategory[] subCategories = [];

    public sealed class SubCategory
    {
        public LocalizationKey keyCaption;
        public ArticleInfo[] items = [];
    }
}
