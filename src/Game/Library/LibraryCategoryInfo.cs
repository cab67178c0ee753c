using KX.Content;
using VL2.Database;

namespace VL2.Library;

/// <summary>A chapter of the library, with its articles in groups. The chapters stand in the order of their ids.</summary>
public sealed class LibraryCategoryInfo : DatabaseItemInfo<LibraryCategoryInfo>
{
    public SubCategory[] subCategories = [];

    public sealed class SubCategory
    {
        public LocalizationKey keyCaption;
        public ArticleInfo[] items = [];
    }
}
