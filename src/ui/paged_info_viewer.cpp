#include "ui/paged_info_viewer.h"

#include "audio/audio_manager.h"
#include "audio/sound_bank.h"
#include "engine/animation/animation.h"
#include "engine/canvas/canvas_group.h"
#include "engine/text/rich_text.h"
#include "input/input_actions.h"
#include "ui/glyph_text.h"
#include "ui/text_label.h"
#include "ui/ui_row_widget.h"

namespace game {

using engine::RectTransform;

engine::Vector3 PagedInfoViewer::RowPosition(int index, int count) {
    constexpr float first = -55.0f;
    constexpr float step = -120.0f;
    constexpr float shift = -45.0f;
    return {0.0f, first + step * index + shift * (rowCount - count), 0.0f};
}

bool PagedInfoViewer::Init(const engine::Ref<engine::GameObject>& root) {
    if (!window_.Init(root)) return false;
    headingLabel_ = window_.FindLabel("Title", TextLabel::titleFont);
    messageLabel_ = window_.FindLabel("Message", TextLabel::textFont);
    hintLabel_ = window_.FindLabel("Hints/Label", TextLabel::titleFont);
    card_ = EngineUtilities::FindChildComponent<RectTransform>(root->transform(), "Window");
    cardHeight_ = card_->sizeDelta().y;
    cardTop_ = card_->anchoredPosition().y;
    rows_ = window_.FindComponent<RectTransform>("Rows");
    if (rows_) rowsTop_ = rows_->anchoredPosition().y;
    auto rows = window_.FindRows("Rows/Row", rowLabels_, [this](const std::string& path) {
        return window_.FindLabel(path + "/Label", TextLabel::textFont);
    });
    if (window_.HasAllParts()) {
        messageSize_ = messageLabel_->GetComponent<engine::RichText>()->fontSize();
        answerSize_ = rowLabels_[0]->GetComponent<engine::RichText>()->fontSize();
    }
    cursor_.Init(std::move(rows));
    window_.UseCursor(cursor_);
    cursor_.confirmSound = nullptr;
    cursor_.onSelect = [this] {
        if (!cursor_.HasNoSelection()) {
            TopPage()->selected = cursor_.Selected();
            ShowMessage(*TopPage(), cursor_.Selected());
        }
        DimChoice(cursor_.HasNoSelection());
    };
    cursor_.onConfirm = [this] { Decide(); };
    cursor_.onCancel = [this] {
        if (onCancel) onCancel();
    };
    showSound = SoundBank::get_DialogOpenSfx();
    return window_.HasAllParts();
}

InfoPage* PagedInfoViewer::TopPage() { return pages_.empty() ? nullptr : &pages_.back(); }

InfoPage* PagedInfoViewer::PreviousPage() {
    return pages_.size() < 2 ? nullptr : &pages_[pages_.size() - 2];
}

void PagedInfoViewer::PushPage(InfoPage page) {
    // Remove a page that is still closing. Otherwise it would appear again after the new page.
    if (window_.panel.IsClosing()) RemoveClosed();
    if (page.headingTextId == 0 && !pages_.empty()) {
        page.headingTextId = pages_.back().headingTextId;
    }
    pages_.push_back(std::move(page));
}

void PagedInfoViewer::ShowCurrentPage() {
    const InfoPage& page = *TopPage();
    const int selected = page.selected;
    headingLabel_->SetTextKey(page.headingTextId);
    hintLabel_->SetText(GlyphText(page.hintTextId));
    for (int i = 0; i < rowCount; ++i) FillRow(i, page);
    FitCard(page);
    window_.OpenAnew();
    Window::BlockCurrentInput();
    InputActions::BlockSecondConfirm();
    cursor_.Select(selected, false);
    AudioManager::PlaySfx(std::exchange(showSound, SoundBank::get_DialogOpenSfx()));
}

void PagedInfoViewer::ShowMessage(const InfoPage& page, int choice) {
    // Leave a gap before the details: the message may be something that a character says, and the
    // details aren't part of it.
    constexpr const char* gap = "\n<size=50%>\n</size>";
    messageLabel_->SetText(page.details.empty()
                               ? page.message
                               : JoinedText({page.message, page.details.at(choice)}, gap));
}

void PagedInfoViewer::DimChoice(bool isDimmed) {
    const auto& row = cursor_.Items()[TopPage()->selected];
    const auto highlight = EngineUtilities::FindChild(row->transform(), "Highlight");
    // Stop the animation that fades the highlight in. Otherwise it would overwrite the `alpha` that
    // is set here.
    if (isDimmed) highlight->GetComponent<engine::Animation>()->Stop();
    highlight->GetComponent<engine::CanvasGroup>()->alpha = isDimmed ? 0.4f : 1.0f;
}

void PagedInfoViewer::FillRow(int index, const InfoPage& page) {
    const int count = std::min(static_cast<int>(page.choices.size()), rowCount);
    const auto& row = cursor_.Items()[index];
    row->SetEnabled(index < count);
    row->SetActive(index < count);
    if (index >= count) return;
    row->transform()->SetLocalPosition(RowPosition(index, count));
    const bool isName = page.kind == InfoPage::Kind::Party;
    rowLabels_[index]->SetFontIndex(isName ? TextLabel::nameFont : TextLabel::textFont);
    rowLabels_[index]->SetRichText(!isName);
    rowLabels_[index]->SetText(page.choices[index]);
    // If the text has two lines, which would touch the upper and lower edge of the row, use a
    // smaller font.
    constexpr float margins = 20.0f;
    constexpr float smaller = 0.85f;
    rowLabels_[index]->SetFontSize(answerSize_);
    const float room = rowLabels_[index]->GetRectTransform()->rect().height - margins;
    if (rowLabels_[index]->GetPreferredHeight() > room) {
        rowLabels_[index]->SetFontSize(answerSize_ * smaller);
    }
}

float PagedInfoViewer::MeasureMessage(const InfoPage& page) {
    float height = 0.0f;
    for (int i = 0; i < std::max(static_cast<int>(page.details.size()), 1); ++i) {
        ShowMessage(page, i);
        height = std::max(height, messageLabel_->GetPreferredHeight());
    }
    return height;
}

void PagedInfoViewer::FitCard(const InfoPage& page) {
    constexpr int drawnRows = 3;
    const int count = std::clamp(static_cast<int>(page.choices.size()), 1, rowCount);
    const float scale = rows_->localScale().y;
    const float first = (RowPosition(0, drawnRows).y - RowPosition(0, count).y) * scale;
    const float last =
        (RowPosition(drawnRows - 1, drawnRows).y - RowPosition(count - 1, count).y) * scale;
    // A long text pushes the rows down. Leave room for the choice with the longest details, so that
    // the rows don't move when another choice is selected.
    constexpr float gap = 50.0f;
    const float room = messageLabel_->GetRectTransform()->rect().height + first - gap;
    // Highest and lowest edge of the card, in canvas units from the middle of the screen. Above the
    // card is its picture; below it are the hints and the party.
    constexpr float highest = 920.0f, lowest = -670.0f;
    const float mostPush = highest - lowest - cardHeight_ - last;
    constexpr float smallestSize = 46.0f;
    float size = messageSize_;
    messageLabel_->SetFontSize(size);
    while (MeasureMessage(page) - room > mostPush && size > smallestSize) {
        messageLabel_->SetFontSize(--size);
    }
    const float push = std::max(MeasureMessage(page) - room, 0.0f);
    rows_->SetAnchoredPosition({0.0f, rowsTop_ - push});
    const float height = cardHeight_ + last + push;
    card_->SetSizeDelta({card_->sizeDelta().x, height});
    card_->SetAnchoredPosition({card_->anchoredPosition().x, std::max(cardTop_, lowest + height)});
}

void PagedInfoViewer::SelectChoiceByCode(int code) {
    if (GetSelectedMember() < 0) return;
    const auto& codes = TopPage()->choiceCodes;
    const auto found = std::ranges::find(codes, code);
    if (found != codes.end()) cursor_.Select(static_cast<int>(found - codes.begin()), true);
}

int PagedInfoViewer::GetSelectedMember() const {
    const bool isAsked = !pages_.empty() && pages_.back().kind == InfoPage::Kind::Party;
    return isAsked ? pages_.back().choiceCodes.at(pages_.back().selected) : -1;
}

void PagedInfoViewer::Decide() {
    decideSound = SoundBank::get_DecideSfx();
    if (onDecide) onDecide();
    AudioManager::PlaySfx(decideSound);
}

bool PagedInfoViewer::ClosePage() {
    if (!window_.IsOpen()) return false;
    window_.Close();
    return true;
}

bool PagedInfoViewer::CloseAll() {
    closesAll_ = true;
    return ClosePage();
}

void PagedInfoViewer::RemoveClosed() {
    if (std::exchange(closesAll_, false)) {
        pages_.clear();
    } else {
        pages_.pop_back();
    }
}

void PagedInfoViewer::Tick(bool hasInput) {
    window_.Update(hasInput);
    if (!window_.panel.closedThisFrame) return;
    RemoveClosed();
    if (!pages_.empty()) ShowCurrentPage();
}

}  // namespace game
